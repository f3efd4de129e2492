/**
 * A view as a PNG picture, as it stands on the screen; null when it can't be drawn, also for want of a picture in it
 * that its server doesn't hand out to others. `width` in pixels; three for each of the view's without it.
 */
export async function capture(view: HTMLElement, width?: number): Promise<Blob | null> {
  try {
    const { domToBlob } = await import('modern-screenshot')
    // The picture's width is rounded down to whole pixels: a little more keeps the last pixel.
    const scale = width ? (width + 0.01) / view.getBoundingClientRect().width : 3
    let isWhole = true
    const placeholderImage = () => {
      isWhole = false
      return ''
    }
    const picture = await domToBlob(view, {
      scale,
      onCloneEachNode: keepClamp,
      fetchFn: readPicture,
      fetch: { placeholderImage },
    })
    return isWhole ? picture : null
  } catch (error) {
    console.warn('Drawing a view:', error)
    return null
  }
}

/** The copy that the browser has kept for showing a picture may lack its server's leave to read it. */
async function readPicture(url: string): Promise<string> {
  const answer = await fetch(url).catch(() => fetch(url, { cache: 'reload' }))
  if (!answer.ok) throw new Error(`No picture: ${answer.status}`)
  const reader = new FileReader()
  reader.readAsDataURL(await answer.blob())
  await new Promise((resolve) => reader.addEventListener('loadend', resolve))
  return reader.result as string
}

/** The browser names another `display` for a text of so many lines than the one that ends it in "…". */
function keepClamp(node: Node) {
  if (node instanceof HTMLElement && node.style.webkitLineClamp) node.style.display = '-webkit-box'
}
