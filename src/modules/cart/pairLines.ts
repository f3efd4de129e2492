import type { KeptLine } from '@/api/records/shop/KeptCart'
import type { CartVenueGroup, ProductItem } from '@/api/records/shop/PricedCart'

/** A line as the server prices it, with the device's own. What the user changes is read from `line` alone. */
export interface CartRow {
  item: ProductItem
  line: KeptLine
}

export interface CartVenue {
  group: CartVenueGroup
  rows: CartRow[]
}

/** Each device line goes to one priced line: that of its SKU in its venue, else one of its SKU alone. */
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
