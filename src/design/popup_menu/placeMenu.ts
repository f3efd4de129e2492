interface Size {
  width: number
  height: number
}

interface Options {
  /** The room for the menu. The anchor's place and the press are measured in it. */
  box: Size
  anchor: Size & { left: number; top: number }
  menu: Size
  /** The side of the arrow's square; 0 without an arrow. */
  arrow: number
  /** Between the anchor and the arrow. */
  margin: number
  side?: 'top' | 'bottom'
  /** How far down the finger pressed. */
  pressY?: number
}

/** Where a menu stands: over or under its anchor, or at the finger where the anchor leaves no room. */
export function placeMenu({ box, anchor, menu, arrow, margin, side, pressY }: Options) {
  const height = menu.height + arrow
  let isAbove = side ? side === 'top' : anchor.top + anchor.height > box.height / 2
  let top = anchor.top
  let bottom = anchor.top + anchor.height
  if (pressY !== undefined && height > top) {
    if (height <= pressY) top = pressY
    else {
      isAbove = false
      if (anchor.height > 0.8 * box.height) bottom = pressY
    }
  }
  const centre = anchor.left + anchor.width / 2
  const arrowTop = isAbove ? top - margin - arrow : bottom + margin
  return {
    isAbove,
    arrowTop,
    arrowLeft: centre - arrow / 2,
    // At the screen's edge the menu covers its anchor rather than being cut off.
    top: Math.max(0, Math.min(isAbove ? arrowTop - menu.height : arrowTop + arrow, box.height - menu.height)),
    left: Math.max(0, Math.min(centre - menu.width / 2, box.width - menu.width)),
  }
}
