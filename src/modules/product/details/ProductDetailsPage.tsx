import { observer } from 'mobx-react-lite'
import { useEffect, useRef } from 'react'
import { saleStart } from '@/api/records/shop/saleStatusOf'
import { weChatAccess } from '@/core/sharing/weChatAccess'
import { saleStartText } from '@/core/texts/dates'
import { LoadedView } from '@/core/views/LoadedView'
import { AppBar } from '@/design/bar/AppBar'
import { PageFrame } from '@/design/page/PageFrame'
import { definePage } from '@/platform/navigation'
import { put, useController } from '@/platform/registry'
import { BuyBar } from './BuyBar'
import { ProductDetailsController } from './ProductDetailsController'
import styles from './ProductDetailsPage.module.css'
import { PriceBand } from './views/PriceBand'
import { ProductDescription } from './views/ProductDescription'
import { ProductGallery } from './views/ProductGallery'
import { ProductRows } from './views/ProductRows'
import { ProductSkeleton } from './views/ProductSkeleton'
import { ProductTitle } from './views/ProductTitle'
import { watchScrolling } from './watchScrolling'

const ProductDetailsPage = observer(function ProductDetailsPage() {
  const controller = useController(ProductDetailsController)
  const scroller = useRef<HTMLDivElement>(null)
  useEffect(() => watchScrolling(scroller.current!), [])
  return (
    <PageFrame
      appBar={<AppBar title="" className={styles.bar} />}
      safeAreaTop={false}
      padding={0}
      scrollerRef={scroller}
      footer={<BottomBar />}
    >
      <LoadedView of={controller.record} waiting={<ProductSkeleton />}>
        {(product) => (
          <>
            <ProductGallery pictures={product.albumPics} />
            <div className={styles.content}>
              <PriceBand product={product} />
              <ProductTitle product={product} />
              <ProductRows />
              <ProductDescription product={product} />
            </div>
          </>
        )}
      </LoadedView>
    </PageFrame>
  )
})

const BottomBar = observer(function BottomBar() {
  const controller = useController(ProductDetailsController)
  const venue = controller.productDetails?.exhibitionPark
  return (
    <BuyBar
      isOnSale={controller.isOnSale}
      startText={venue && saleStartText(saleStart(venue))}
      isSoldOut={!controller.selectedSku}
      price={controller.price}
      onPurchase={(isAddCart) => controller.openPurchase(isAddCart)}
      onShare={() => controller.showPoster()}
      onCustomerService={() => weChatAccess.openCustomerServiceChat()}
    />
  )
})

export default definePage<'/product'>({
  bind: ({ id }) => put(ProductDetailsController, new ProductDetailsController(id)),
  view: ProductDetailsPage,
})
