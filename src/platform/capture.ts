/**
 * A view as a PNG picture, as it stands on the screen; null when it can't be drawn. A picture in it that its server
 * doesn't hand out to others is left out. `width` in pixels; three for each of the view's without it.
 */
export async function capture(view: HTMLElement, width?: number): Promise<Blob | null> {
  try {
    const { domToBlob } = await import('modern-screenshot')
    // The picture's width is rounded down to whole pixels: a little more keeps the last pixel.
    const scale = width ? (width + 0.01) / view.getBoundingClientRect().width : 3
    return await domToBlob(view, { scale, onCloneEachNode: keepClamp })
  } catch (error) {
    console.warn('Drawing a view:', error)
    return null
  }
}

/** The browser names another `display` for a text of so many lines than the one that ends it in "…". */
function keepClamp(node: Node) {
  if (node instanceof HTMLElement && node.style.webkitLineClamp) node.style.display = '-webkit-box'
}
