import { LayoutGrid, ShoppingCart } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { Cart } from '@/core/cart/Cart'
import { LoadedView } from '@/core/views/LoadedView'
import { UnreadCountView } from '@/design/badge/UnreadCountView'
import { SearchAppBar } from '@/design/bar/SearchAppBar'
import { Icon } from '@/design/icon/Icon'
import { Pager } from '@/design/pager/Pager'
import { TabBar } from '@/design/tabs/TabBar'
import { definePage, nav } from '@/platform/navigation'
import { processScope, useController } from '@/platform/registry'
import { HomeController } from './HomeController'
import styles from './HomePage.module.css'
import logo from './pictures/logo.svg'
import { HomeSkeleton } from './tab/HomeSkeleton'
import { HomeTab } from './tab/HomeTab'

const HomePage = observer(function HomePage() {
  const home = useController(HomeController)
  return (
    <div className={styles.page}>
      <SearchAppBar
        leading={<img className={styles.logo} src={logo} alt="萤伴" />}
        hint="搜索商品"
        onPress={() => nav.to('/product/search')}
        actions={<CartButton />}
        bottom={<Categories />}
      />
      <LoadedView of={home.categories} waiting={<HomeSkeleton isFeatured />} onRetry={() => home.load()}>
        {(categories) => (
          <Pager keeps count={categories.length} index={home.index} onChange={(index) => home.select(index)}>
            {(index) => <HomeTab tab={home.tabOf(categories[index]!.id)} />}
          </Pager>
        )}
      </LoadedView>
    </div>
  )
})

const CartButton = observer(function CartButton() {
  const { count } = useController(Cart)
  return (
    <button
      type="button"
      className={styles.cart}
      aria-label="购物车"
      onClick={() => nav.to('/shopping_cart')}
    >
      <Icon of={ShoppingCart} size={24} weight={1.8} />
      <UnreadCountView count={count} />
    </button>
  )
})

const Categories = observer(function Categories() {
  const home = useController(HomeController)
  return (
    <div className={styles.categories}>
      <TabBar
        scrollable
        labels={home.categoryList.map(({ name }) => name)}
        index={home.index}
        onChange={(index) => home.select(index)}
        className={styles.tabs}
      />
      {home.categoryList.length > 0 && (
        <button type="button" aria-label="全部分类" onClick={() => nav.to('/product/classification.dart')}>
          <Icon of={LayoutGrid} size={20} weight={1.8} />
        </button>
      )}
    </div>
  )
})

// The splash screen loads this module early. Creating the controller here requests the first products before the tab is
// shown.
processScope.put(HomeController, new HomeController())

export default definePage({ view: HomePage })
