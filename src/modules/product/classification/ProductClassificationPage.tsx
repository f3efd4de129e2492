import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef } from 'react'
import { LoadedView } from '@/core/views/LoadedView'
import { SearchAppBar } from '@/design/bar/SearchAppBar'
import { PageFrame } from '@/design/page/PageFrame'
import { LongList } from '@/design/refresh/LongList'
import { RefreshView } from '@/design/refresh/RefreshView'
import { EmptyState } from '@/design/state/EmptyState'
import { definePage, nav } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { ProductRow } from '../views/ProductRow'
import { ProductRowsSkeleton } from '../views/ProductRowsSkeleton'
import { CategoryStrip } from './CategoryStrip'
import { ProductClassificationController } from './ProductClassificationController'
import styles from './ProductClassificationPage.module.css'
import { SubCategoryColumn } from './SubCategoryColumn'

const ProductClassificationPage = observer(function ProductClassificationPage() {
  const controller = useController(ProductClassificationController)
  return (
    <PageFrame
      appBar={<SearchAppBar hint="搜索品牌名/商品名" onPress={() => nav.to('/product/search')} />}
      padding={0}
    >
      <div className={styles.page}>
        <CategoryStrip
          categories={controller.topCategories}
          selectedIndex={controller.topTabIndex}
          onTap={(index) => controller.changeTab(index)}
        />
        <div className={styles.panel}>
          <SubCategoryColumn
            categories={controller.subCategories}
            selectedIndex={controller.subTabIndex}
            onTap={(index) => controller.changeSubTab(index)}
          />
          <Products />
        </div>
      </div>
    </PageFrame>
  )
})

const Products = observer(function Products() {
  const { products, categories } = useController(ProductClassificationController)
  const scroller = useRef<HTMLDivElement>(null)
  // biome-ignore lint/correctness/useExhaustiveDependencies: another list begins at its top
  useLayoutEffect(() => {
    scroller.current!.scrollTop = 0
  }, [products])
  return (
    <RefreshView paging={products ?? undefined} scrollerRef={scroller} className={styles.products}>
      {products ? (
        <LoadedView of={products} waiting={<ProductRowsSkeleton />}>
          {(items) =>
            items.length > 0 ? (
              <LongList items={items}>
                {({ albumPics, ...product }) => <ProductRow {...product} image={albumPics[0]} />}
              </LongList>
            ) : (
              <EmptyState type="product" />
            )
          }
        </LoadedView>
      ) : (
        <LoadedView of={categories} waiting={<ProductRowsSkeleton />}>
          {() => null}
        </LoadedView>
      )}
    </RefreshView>
  )
})

export default definePage({
  bind: () => lazyPut(ProductClassificationController),
  view: ProductClassificationPage,
})
