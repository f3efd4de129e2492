interface ShareContent {
  text?: string
  title?: string
  url?: string
  files?: File[]
}

type ShareResult = 'success' | 'dismissed' | 'unavailable'

/** Opens the phone's share sheet. Browsers open it only shortly after a tap. */
export async function share(content: ShareContent): Promise<ShareResult> {
  if (!content.text && !content.url && !content.files?.length) throw new Error('There is nothing to share')
  if (!navigator.share || (content.files && !navigator.canShare?.(content))) return 'unavailable'
  try {
    await navigator.share(content)
    return 'success'
  } catch (error) {
    return (error as Error).name === 'AbortError' ? 'dismissed' : 'unavailable'
  }
}
