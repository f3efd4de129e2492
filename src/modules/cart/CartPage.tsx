import { observer } from 'mobx-react-lite'
import { openLogin } from '@/core/session/openLogin'
import { FailedView } from '@/core/views/FailedView'
import { AppBar } from '@/design/bar/AppBar'
import { GradientButton } from '@/design/button/GradientButton'
import { PageFrame } from '@/design/page/PageFrame'
import background from '@/design/pictures/user_top_background.svg'
import { LongList } from '@/design/refresh/LongList'
import { ListSkeleton } from '@/design/state/ListSkeleton'
import { definePage, nav } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { CartController } from './CartController'
import styles from './CartPage.module.css'
import noData from './cart_no_data.svg'
import { CartBottomBar } from './views/CartBottomBar'
import { CartGroup } from './views/CartGroup'
import { CartItem } from './views/CartItem'
import { InvalidHeader, InvalidItem } from './views/InvalidProducts'

const CartPage = observer(function CartPage() {
  const { venues } = useController(CartController)
  return (
    <PageFrame
      appBar={<AppBar title="购物车" showBack={false} />}
      background={`url("${background}") top / 100% auto no-repeat var(--color-page)`}
      padding={[0, 10, 10, 10]}
      footer={venues.length > 0 && <CartBottomBar />}
    >
      {venues.length > 0 ? <CartList /> : <NoCart />}
    </PageFrame>
  )
})

/** The parts of each card are separate rows of the list, so that a long cart scrolls as smoothly as a short one. */
const CartList = observer(function CartList() {
  const { venues, pricedCart } = useController(CartController)
  const gone = pricedCart?.invalidProductList ?? []
  const rows = [
    ...venues.flatMap((venue) => [
      <CartGroup key={venue.group.id} venue={venue} />,
      ...venue.rows.map((row, i) => (
        <CartItem
          key={`${venue.group.id} ${row.item.productSkuId}`}
          row={row}
          isLast={i === venue.rows.length - 1}
        />
      )),
    ]),
    ...(gone.length ? [<InvalidHeader key="gone" count={gone.length} />] : []),
    ...gone.map((item, i) => <InvalidItem key={`gone ${i}`} item={item} isLast={i === gone.length - 1} />),
  ]
  return <LongList items={rows}>{(row) => row}</LongList>
})

const NoCart = observer(function NoCart() {
  const cart = useController(CartController)
  if (cart.isLoggedIn && !cart.pricedCart) {
    return cart.state === 'failed' ? (
      <FailedView failure={cart.failure} onRetry={() => cart.loadPrices()} />
    ) : (
      <ListSkeleton picture={90} />
    )
  }
  return (
    <div className={styles.none}>
      <figure>
        <img src={noData} alt="" />
        <figcaption>
          <b>暂无商品</b>
          快去添加商品吧
        </figcaption>
      </figure>
      {!cart.isLoggedIn && (
        <GradientButton width={120} onPress={() => openLogin()}>
          立即登录
        </GradientButton>
      )}
    </div>
  )
})

export default definePage({
  bind() {
    nav.preload('/order/confirm')
    lazyPut(CartController)
  },
  view: CartPage,
})
