import { observer } from 'mobx-react-lite'
import type { ListedOrder } from '@/api/records/order/ListedOrder'
import { fixedAmount, plainAmount, totalOf } from '@/core/prices/amounts'
import { LoadedView } from '@/core/views/LoadedView'
import { LongList } from '@/design/refresh/LongList'
import { RefreshView } from '@/design/refresh/RefreshView'
import { EmptyState } from '@/design/state/EmptyState'
import { ListSkeleton } from '@/design/state/ListSkeleton'
import { nav } from '@/platform/navigation'
import { orderActions } from '../actions/orderActions'
import { orderButtons } from '../actions/orderButtons'
import { orderStatusLabels } from '../status/orderStatusLabels'
import { OrderProductRow } from '../views/OrderProductRow'
import styles from './OrderList.module.css'
import { OrderListItem } from './OrderListItem'
import type { OrderTab } from './OrderTab'

interface Props {
  tab: OrderTab
}

/** The orders of one tab. */
export const OrderList = observer(function OrderList({ tab: { list } }: Props) {
  return (
    <RefreshView paging={list} className={styles.list}>
      <LoadedView of={list} waiting={<ListSkeleton rows={4} picture={80} />}>
        {(orders) =>
          orders.length > 0 ? (
            <LongList items={orders}>{(order) => <OrderCard key={order.id} order={order} />}</LongList>
          ) : (
            <EmptyState type="order" />
          )
        }
      </LoadedView>
    </RefreshView>
  )
})

function OrderCard({ order }: { order: ListedOrder }) {
  const { id, orderNo, status, payAmount, itemList } = order
  return (
    <OrderListItem
      orderNo={orderNo}
      status={orderStatusLabels[status]}
      payAmount={plainAmount(payAmount)}
      buttons={orderButtons(order)}
      onButtonClick={(button) => orderActions[button](order)}
    >
      {itemList.map(({ image, name, specs, salesPrice, quantity }, i) => (
        <OrderProductRow
          key={i}
          image={image}
          name={name}
          specs={`${specs}*${quantity}`}
          price={fixedAmount(totalOf(salesPrice, quantity))}
          onPress={() => nav.to('/order/detail', { id })}
        />
      ))}
    </OrderListItem>
  )
}
