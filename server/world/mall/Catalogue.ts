import { longId } from '../longId'
import type { World } from '../World'
import { between, chance } from './chance'
import { MallVenue } from './MallVenue'
import { categories, type GoodsSeed, goodsSeeds } from './seeds/goods'
import { venues } from './seeds/venues'

export interface Category {
  id: string
  parentId: string
  name: string
  order: number
  children: Category[]
}

export interface Sku {
  id: string
  options: { spec: string; option: string }[]
  priceFen: number
  /** The price for members; 0 if everybody pays the same. */
  memberFen: number
  stock: number
  sold: number
}

/** A thing with its stock, however many venues sell it. */
interface Goods {
  id: string
  seed: GoodsSeed
  category: Category
  subCategory: Category
  skus: Sku[]
  sold: number
  soldToday: number
  createTime: number
}

/** Goods as one venue sells them: this is what pages and order lines name. */
export interface Product {
  id: string
  goods: Goods
  venue: MallVenue
}

const DAY = 24 * 3600_000

export class Catalogue {
  readonly categories: Category[]
  readonly venues: MallVenue[]
  readonly products: Product[] = []
  private readonly byId = new Map<string, Product>()

  constructor(private readonly world: World) {
    const now = world.clock.now()
    this.categories = categories.map((name, index) => {
      const id = String((index + 1) * 100)
      const names = goodsSeeds.filter((seed) => seed.category === name).map((seed) => seed.subCategory)
      const children = [...new Set(names)].map((child, order) => ({
        id: String((index + 1) * 100 + order + 1),
        parentId: id,
        name: child,
        order: order + 1,
        children: [],
      }))
      return { id, parentId: '0', name, order: index + 1, children }
    })
    this.venues = venues.map((seed) => new MallVenue(seed, now))

    const goods = goodsSeeds.map((seed) => this.stock(seed, now))
    for (const one of goods) this.add({ id: one.id, goods: one, venue: this.homeOf(one.seed) })
    for (const venue of this.venues) {
      for (const [index, name] of (venue.seed.alsoSells ?? []).entries()) {
        const shared = goods.find(({ seed }) => seed.name === name)!
        this.add({ id: longId(Number(venue.seed.id) * 10 + index), goods: shared, venue })
      }
    }
  }

  get(id: string): Product | undefined {
    return this.byId.get(id)
  }

  /** What this venue sells of the product: the id may be that of the same goods in another venue. */
  offer(id: string, venueId: string): Product | undefined {
    const goods = this.get(id)?.goods
    return this.products.find((product) => product.goods === goods && product.venue.id === venueId)
  }

  venue(id: string): MallVenue | undefined {
    return this.venues.find((venue) => venue.id === id)
  }

  category(id: string): Category | undefined {
    return this.categories.flatMap((top) => [top, ...top.children]).find((category) => category.id === id)
  }

  /**
   * The products on sale. Goods that several venues sell are listed once, in their brand's own venue, unless that
   * venue is over.
   */
  get onSale(): Product[] {
    const now = this.world.clock.now()
    return this.products.filter(({ id, goods, venue }) => id === goods.id && venue.status(now) !== 4)
  }

  /** The products that lists show. Memberships aren't among them: they are found by searching. */
  get onShow(): Product[] {
    return this.onSale.filter(({ venue }) => !venue.seed.hidden)
  }

  productsOf(venue: MallVenue): Product[] {
    return this.products.filter((product) => product.venue === venue)
  }

  /** What of a category can be bought now, by today's sales. */
  ranking(categoryId: string): Product[] {
    const now = this.world.clock.now()
    return this.onShow
      .filter(({ goods, venue }) => goods.category.id === categoryId && venue.isOpen(now))
      .sort((a, b) => b.goods.soldToday - a.goods.soldToday)
  }

  /** More of the same, each a product of its own, in one sub-category or in all: for tests of long lists. */
  grow(count: number, subCategory?: string) {
    const now = this.world.clock.now()
    const seeds = goodsSeeds.filter((seed) => !subCategory || seed.subCategory === subCategory)
    for (let index = 0; index < count; index++) {
      const seed = seeds[index % seeds.length]!
      const goods = this.stock(seed, now, `${seed.id}${this.products.length}`)
      this.add({ id: goods.id, goods, venue: this.homeOf(seed) })
    }
  }

  private homeOf({ venueId, brand }: GoodsSeed): MallVenue {
    return this.venues.find(({ seed }) => (venueId ? seed.id === venueId : seed.brand === brand))!
  }

  private add(product: Product) {
    this.products.push(product)
    this.byId.set(product.id, product)
  }

  private stock(seed: GoodsSeed, now: number, number = seed.id): Goods {
    const category = this.categories.find(({ name }) => name === seed.category) ?? this.categories[0]!
    const choices = seed.specs.reduce<{ options: Sku['options']; extraFen: number }[]>(
      (all, { name, options }) =>
        all.flatMap((one) =>
          options.map((option) => ({
            options: [...one.options, { spec: name, option: option.name }],
            extraFen: one.extraFen + option.extraFen,
          })),
        ),
      [{ options: [], extraFen: 0 }],
    )
    const skus = choices.map(({ options, extraFen }, index): Sku => {
      const skuNumber = `${number}${String(index + 1).padStart(2, '0')}`
      const priceFen = seed.priceFen + extraFen
      return {
        id: longId(skuNumber),
        options,
        priceFen,
        memberFen: chance(`member ${seed.id}`) < 0.7 ? Math.round((priceFen * 0.95) / 10) * 10 : 0,
        // Some SKUs are sold out, but never a product's first one.
        stock:
          seed.soldOut || (index && chance(`gone ${skuNumber}`) < 0.08) ? 0 : between(12, 380, skuNumber),
        sold: between(20, 900, `sold ${skuNumber}`),
      }
    })
    const sold = skus.reduce((sum, sku) => sum + sku.sold, 0)
    return {
      id: longId(number),
      seed,
      category,
      subCategory: category.children.find(({ name }) => name === seed.subCategory) ?? category,
      skus,
      sold,
      soldToday: Math.round(sold * (0.01 + 0.05 * chance(`today ${seed.id}`))),
      createTime: now - between(1, 200, `new ${seed.id}`) * DAY,
    }
  }
}
