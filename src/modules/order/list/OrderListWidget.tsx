import { observer } from 'mobx-react-lite'
import type { OrderListVO } from '@/api/records/order/OrderListVO'
import { fixedAmount, plainAmount, totalOf } from '@/core/common/texts'
import { nav } from '@/platform/navigation'
import { LongList } from '@/x_app_design/refresh/LongList'
import { RefreshView } from '@/x_app_design/refresh/RefreshView'
import { ListSkeleton } from '@/x_app_design/state/ListSkeleton'
import { XDefaultWidget } from '@/x_app_design/state/XDefaultWidget'
import { orderActions } from '../actions/orderActions'
import { orderButtons } from '../actions/orderButtons'
import { orderStatusLabels } from '../status/orderStatusLabels'
import { ProductInfoWidget } from '../views/ProductInfoWidget'
import { OrderListItemWidget } from './OrderListItemWidget'
import type { OrderListService } from './OrderListService'
import styles from './OrderListWidget.module.css'

interface Props {
  service: OrderListService
}

/** The orders of one tab. */
export const OrderListWidget = observer(function OrderListWidget({ service }: Props) {
  const { orderList } = service
  return (
    <RefreshView paging={service.list} className={styles.list}>
      {orderList.length > 0 ? (
        <LongList items={orderList}>{(order) => <OrderCard key={order.id} order={order} />}</LongList>
      ) : (
        <NoOrders service={service} />
      )}
    </RefreshView>
  )
})

const NoOrders = observer(function NoOrders({ service: { list } }: Props) {
  if (list.isEmpty) return <XDefaultWidget type="order" />
  if (list.state !== 'failed') return <ListSkeleton rows={4} picture={80} />
  return (
    <XDefaultWidget
      type="data"
      hint="页面加载失败，请检查网络"
      buttonText="重新加载"
      onPress={() => list.reload()}
    />
  )
})

function OrderCard({ order }: { order: OrderListVO }) {
  const { id, orderNo, status, payAmount, itemList } = order
  return (
    <OrderListItemWidget
      orderNo={orderNo}
      status={orderStatusLabels[status]}
      payAmount={plainAmount(payAmount)}
      buttons={orderButtons(order)}
      onButtonClick={(button) => orderActions[button](order)}
    >
      {itemList.map(({ image, name, specs, salesPrice, quantity }, i) => (
        <ProductInfoWidget
          key={i}
          image={image}
          name={name}
          specs={`${specs}*${quantity}`}
          price={fixedAmount(totalOf(salesPrice, quantity))}
          onPress={() => nav.to('/order/detail', { id })}
        />
      ))}
    </OrderListItemWidget>
  )
}
