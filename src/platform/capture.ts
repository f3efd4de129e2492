/**
 * A view as a PNG picture, as it stands on the screen; null if it can't be drawn, or if a picture in it can't be read.
 * `width` is in pixels; without it the picture is three times as wide as the view.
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

/** The browser may have a copy of the picture that was loaded to show it only: pages can't read that one. */
async function readPicture(url: string): Promise<string> {
  const answer = await fetch(url).catch(() => fetch(url, { cache: 'reload' }))
  if (!answer.ok) throw new Error(`No picture: ${answer.status}`)
  const reader = new FileReader()
  reader.readAsDataURL(await answer.blob())
  await new Promise((resolve) => reader.addEventListener('loadend', resolve))
  return reader.result as string
}

/** A text that ends in "…" after some lines needs this `display`; the browser computes another one for it. */
function keepClamp(node: Node) {
  // What shows all its lines has "none".
  if (node instanceof HTMLElement && Number(node.style.webkitLineClamp)) node.style.display = '-webkit-box'
}
