/**
 * While a style sheet is on its way, Safari doesn't draw what is new on the page, and says that it has no size: a list took
 * its rows for 0 px high, and stayed empty. But the sheets of pages that are fetched ahead concern nothing on the screen.
 * One for printers holds up nothing, so they come as such.
 */
const { head } = document

head.appendChild = <Kind extends Node>(node: Kind): Kind => {
  if (node instanceof HTMLLinkElement && node.rel === 'stylesheet') {
    node.media = 'print'
    // A change of the link itself would fetch the sheet once more.
    node.addEventListener('load', () => {
      node.sheet!.media.mediaText = 'all'
    })
  }
  return Node.prototype.appendChild.call(head, node) as Kind
}

export {}
