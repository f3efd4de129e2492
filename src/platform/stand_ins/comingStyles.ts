/**
 * While a style sheet is being loaded, Safari doesn't draw new elements and says that they have no size: a list would
 * take its rows for 0 px high and stay empty. Style sheets for printers hold up nothing. So all sheets are loaded as
 * such, and apply to the screen once they are here.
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
