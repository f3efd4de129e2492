import type { KeptLine } from '@/api/records/shop/KeptCart'
import type { CartVenueGroup, ProductItem } from '@/api/records/shop/PricedCart'

/**
 * A line with the server's prices (`item`), and the same line as this device keeps it (`line`). What the user can
 * change is read from `line` only.
 */
export interface CartRow {
  item: ProductItem
  line: KeptLine
}

export interface CartVenue {
  group: CartVenueGroup
  rows: CartRow[]
}

/** Pairs each of the device's lines with a priced line: the one with its SKU and venue, otherwise one with its SKU. */
export function pairLines(groups: CartVenueGroup[], lines: KeptLine[]): CartVenue[] {
  const items = groups.flatMap(({ id, productList }) =>
    productList.map((item) => ({ item, key: `${id} ${item.productSkuId}` })),
  )
  const free = new Map<string, KeptLine[]>()
  for (const line of lines) {
    const key = `${line.exhibitionId} ${line.productSkuId}`
    free.set(key, [...(free.get(key) ?? []), line])
  }
  const pairs = new Map<ProductItem, KeptLine>()
  for (const { item, key } of items) {
    const line = free.get(key)?.shift()
    if (line) pairs.set(item, line)
  }
  const rest = [...free.values()].flat()
  for (const { item } of items) {
    if (pairs.has(item)) continue
    const at = rest.findIndex(({ productSkuId }) => productSkuId === item.productSkuId)
    if (at >= 0) pairs.set(item, rest.splice(at, 1)[0]!)
  }
  return groups.map((group) => ({
    group,
    rows: group.productList.flatMap((item) => {
      const line = pairs.get(item)
      return line ? [{ item, line }] : []
    }),
  }))
}
