import type { InitCartOrderParam } from '@/api/records/shop/ShoppingCartVO'

/** What a line of the cart is about: one SKU may be sold in several parks, each with its own prices. */
export type CartKey = Pick<InitCartOrderParam, 'exhibitionId' | 'productSkuId'>

export const findLine = (lines: InitCartOrderParam[], { exhibitionId, productSkuId }: CartKey) =>
  lines.find((line) => line.exhibitionId === exhibitionId && line.productSkuId === productSkuId)

export function addLine(lines: InitCartOrderParam[], added: InitCartOrderParam) {
  const same = findLine(lines, added)
  if (same) same.quantity += added.quantity
  else lines.push(added)
}

/** Puts another SKU or number of pieces in a line's place. */
export function changeLine(lines: InitCartOrderParam[], former: CartKey, changed: InitCartOrderParam) {
  const line = findLine(lines, former)
  const same = findLine(lines, changed)
  if (same && same !== line) {
    same.quantity = changed.quantity
    if (line) lines.splice(lines.indexOf(line), 1)
  } else if (line) {
    Object.assign(line, changed, { selected: line.selected })
  } else {
    lines.push(changed)
  }
}
