import { ShoppingCart } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { useEffect, useRef } from 'react'
import type { SalesRanking } from '@/api/records/shop/SalesRanking'
import { Cart } from '@/core/cart/Cart'
import { LoadedView } from '@/core/views/LoadedView'
import { AppBar } from '@/design/bar/AppBar'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import { trackScrolled } from '@/design/page/trackScrolled'
import { LongList } from '@/design/refresh/LongList'
import { EmptyState } from '@/design/state/EmptyState'
import { TabBar } from '@/design/tabs/TabBar'
import { definePage, nav } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { ProductRow } from '../views/ProductRow'
import { ProductRowsSkeleton } from '../views/ProductRowsSkeleton'
import { ProductRankingListController } from './ProductRankingListController'
import styles from './ProductRankingListPage.module.css'
import background from './product_ranking_list_bk.svg'

const FADE_PX = 100
/**
 * The picture begins below the system's status bar. The colour of its upper edge fills the space behind that bar, and a
 * little more: on some screens the edge lies within a pixel.
 */
const BACKGROUND = `
  linear-gradient(90deg, #8b6cf0, #ad87fd) top / 100% calc(var(--safe-top) + 1px) no-repeat,
  url("${background}") 0 var(--safe-top) / 100% auto no-repeat var(--color-page)
`

const ProductRankingListPage = observer(function ProductRankingListPage() {
  const controller = useController(ProductRankingListController)
  const { categories } = controller
  const scroller = useRef<HTMLDivElement>(null)
  const head = useRef<HTMLDivElement>(null)
  useEffect(() => trackScrolled(scroller.current!, FADE_PX), [])
  const choose = (index: number) => {
    // The new ranking shows from its first product, with the tabs still at the top.
    const area = scroller.current!
    area.scrollTop = Math.min(area.scrollTop, head.current!.offsetHeight)
    void controller.changeTab(index)
  }
  return (
    <PageFrame
      appBar={<AppBar title="排行榜" className={styles.bar} />}
      background={BACKGROUND}
      safeAreaTop={false}
      padding={0}
      scrollerRef={scroller}
      floatingButton={<CartButton />}
    >
      <div ref={head} className={styles.head} />
      <div className={styles.tabs}>
        {categories.length > 0 && (
          <TabBar
            scrollable
            labels={categories.map(({ name }) => name)}
            index={controller.tabIndex}
            onChange={choose}
          />
        )}
      </div>
      <div className={styles.products}>
        <Products />
      </div>
    </PageFrame>
  )
})

const Products = observer(function Products() {
  const controller = useController(ProductRankingListController)
  return (
    <LoadedView
      of={controller.salesRanking}
      waiting={<ProductRowsSkeleton />}
      onRetry={() => controller.load()}
    >
      {({ products }) => products && <Ranking products={products} />}
    </LoadedView>
  )
})

function Ranking({ products }: { products: NonNullable<SalesRanking['products']> }) {
  if (!products.length) return <EmptyState type="product" />
  return (
    <LongList items={products}>
      {({ productId, albumPics, sales, ...product }, index) => (
        <ProductRow {...product} id={productId} image={albumPics} sale={sales} rankIndex={index} />
      )}
    </LongList>
  )
}

const CartButton = observer(function CartButton() {
  const { count } = useController(Cart)
  return (
    <button
      type="button"
      className={styles.cart}
      aria-label={`购物车，${count}件`}
      onClick={() => nav.to('/shopping_cart')}
    >
      <Icon of={ShoppingCart} size={25} weight={1.8} />
      <b>{count}</b>
    </button>
  )
})

export default definePage<'/product/rankingList.dart'>({
  bind: ({ categoryId }) =>
    lazyPut(ProductRankingListController, () => new ProductRankingListController(categoryId)),
  view: ProductRankingListPage,
})
