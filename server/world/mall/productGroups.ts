/*
 * Pairs each group's texts with a test that tells which products belong to it; prices are in fen,
 * so 100_00 means 100 yuan, and groups may overlap.
 */
import type { Product } from './Catalogue'

/** The groups over the feed of the featured tab. */
export const productGroups: { id: string; name: string; subtitle: string; has(product: Product): boolean }[] =
  [
    { id: '1', name: '推荐', subtitle: '猜你喜欢', has: () => true },
    { id: '2', name: '百元内', subtitle: '花小钱', has: ({ goods }) => goods.seed.priceFen < 100_00 },
    { id: '3', name: '品质', subtitle: '慢慢挑', has: ({ goods }) => goods.seed.priceFen >= 300_00 },
    {
      id: '4',
      name: '会员价',
      subtitle: '更划算',
      // One SKU with a member price is enough, and a price of 0 counts as none.
      has: ({ goods }) => goods.skus.some((sku) => sku.memberFen),
    },
  ]
