/**
 * A view as a PNG picture, as it stands on the screen; null when it can't be drawn. A picture in it that its server
 * doesn't hand out to others is left out.
 */
export async function capture(view: HTMLElement): Promise<Blob | null> {
  try {
    const { domToBlob } = await import('modern-screenshot')
    return await domToBlob(view, { scale: 3, onCloneEachNode: keepClamp })
  } catch (error) {
    console.warn('Drawing a view:', error)
    return null
  }
}

/** The browser names another `display` for a text of so many lines than the one that ends it in "…". */
function keepClamp(node: Node) {
  if (node instanceof HTMLElement && node.style.webkitLineClamp) node.style.display = '-webkit-box'
}
