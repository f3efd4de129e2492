/*
 * Prices the cart that the client keeps and sends. Each kept line is matched with the product as
 * it is offered now; lines that can't be bought are listed apart, and the selected rest goes
 * through `quote`. The answer holds the totals of the selected lines and the valid lines grouped
 * by venue, each venue with its reductions.
 */
import * as z from 'zod/mini'
import { KeptLine } from '@/api/records/shop/KeptCart'
import { type Line, quote, total } from '../../world/mall/Quote'
import type { World } from '../../world/World'
import { MAX_LINES, pieces } from '../inputs'
import { route } from '../route'
import { couponView, goodsPicture, promotions, skuText, yuan } from './views'

interface CartLine extends Line {
  selected: boolean
}

/** The line with its product as it is sold now; undefined if the product is no longer sold. */
function available(given: KeptLine, { mall, clock }: World): CartLine | undefined {
  // The product is looked up together with its venue, so the same product in another venue is a
  // different offer.
  const product = mall.catalogue.offer(given.productId, given.exhibitionId)
  const sku = product?.goods.skus.find(({ id }) => id === given.productSkuId)
  // One test covers an unknown product, a closed venue, an unknown SKU and a stock of 0. A stock
  // below the wanted quantity passes: 5 wanted with 2 left stays valid, and the page learns of the
  // 2 through `inventory`.
  if (!product?.venue.isOpen(clock.now()) || !sku?.stock) return
  return { product, sku, quantity: given.quantity, selected: given.selected }
}

const lineView = ({ product, sku, quantity, selected }: CartLine) => ({
  productId: BigInt(product.id),
  productSkuId: BigInt(sku.id),
  exhibitionId: BigInt(product.venue.id),
  name: product.goods.seed.name,
  image: goodsPicture(product, sku),
  salesPrice: yuan(sku.priceFen),
  inventory: sku.stock,
  quantity,
  selected,
  skuStockList: [{ id: BigInt(sku.id), pic: goodsPicture(product, sku), skus: skuText(sku) }],
})

/**
 * There may be no product to read from any more, so the kept fields go back as they came, with
 * price and stock at 0.
 */
const goneView = ({ exhibitionId, productId, productSkuId, ...line }: KeptLine) => ({
  ...line,
  productId,
  productSkuId,
  exhibitionId,
  salesPrice: 0,
  inventory: 0,
  skuStockList: [],
})

const cartInput = z.array(z.extend(KeptLine, { quantity: pieces })).check(z.maxLength(MAX_LINES))

export const cartRoutes = [
  route('POST /app/mall/order/initCart', cartInput, ({ user, input, world }) => {
    // Keeps one entry for each input line, undefined where it can't be bought. The positions
    // matter: with the second of three lines gone, `lines[1]` is undefined, and
    // `invalidProductList` picks `input[1]` by that index.
    const lines = input.map((given) => available(given, world))
    const valid = lines.filter((line) => line !== undefined)
    const selected = valid.filter((line) => line.selected)
    // Lines that aren't selected stay out of the quote, so they neither cost anything nor help to
    // reach a reduction. Points are left to the checkout.
    const request = { userId: user.id, lines: selected, useCoupons: true, usePoints: false }
    const { groups } = quote(world, request)
    const priced = groups.flatMap((group) => group.lines)
    const venues = [...new Set(valid.map(({ product }) => product.venue))]
    const { coupons } = world.mall

    // The check on `valid.length` keeps an empty cart from counting as fully selected, since 0
    // equals 0.
    return {
      productPrice: yuan(total(priced, 'goodsFen')),
      activityPrice: yuan(total(priced, 'activityFen')),
      couponPrice: yuan(total(priced, 'couponFen')),
      memberAmount: yuan(total(priced, 'memberFen')),
      totalPrice: yuan(total(priced, 'payFen')),
      selected: valid.length > 0 && selected.length === valid.length,
      exhibitionParkProductList: venues.map((venue) => {
        // Never empty, because the venues were collected from `valid`; `every` below therefore
        // can't be true for want of lines.
        const own = valid.filter(({ product }) => product.venue === venue)
        // The reductions that apply to this cart. If there are none, those that the venue offers for a larger
        // purchase.
        const offered = coupons.ofVenue(venue)
        // A coupon from the quote wins. The venue's offer stands in only while this user holds it
        // unused, and otherwise the field becomes null.
        const coupon =
          groups.find((group) => group.venue === venue)?.coupon ??
          (offered && coupons.isUnused(user.id, offered) ? offered : undefined)
        const [fixedPrice] = promotions(venue, world).fixedPriceList
        return {
          id: BigInt(venue.id),
          name: venue.seed.name,
          selected: own.every((line) => line.selected),
          couponActivity: coupon
            ? { id: BigInt(coupon.id), name: '优惠券', desc: couponView(coupon).descForClient }
            : null,
          fixedPriceActivity: fixedPrice
            ? { id: fixedPrice.id, name: '一口价', desc: fixedPrice.descForClient }
            : null,
          productList: own.map(lineView),
        }
      }),
      invalidProductList: input.filter((_, index) => !lines[index]).map(goneView),
    }
  }),
]
