/**
 * A view as a PNG picture, as it stands on the screen; null when it can't be drawn. A picture in it that its server
 * doesn't hand out to others is left out.
 */
export async function capture(view: HTMLElement): Promise<Blob | null> {
  try {
    const { domToBlob } = await import('modern-screenshot')
    return await domToBlob(view, { scale: 3 })
  } catch (error) {
    console.warn('Drawing a view:', error)
    return null
  }
}
