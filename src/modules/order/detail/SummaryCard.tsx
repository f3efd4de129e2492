import { observer } from 'mobx-react-lite'
import { timeText } from '@/core/texts/dates'
import { useController } from '@/platform/registry'
import { XFormBanner } from '@/x_app_design/form/XFormBanner'
import { XFormColumn } from '@/x_app_design/form/XFormColumn'
import { OrderNumber } from '../views/OrderNumber'
import { OrderDetailController } from './OrderDetailController'

/** The order's number, and when what happened. */
export const SummaryCard = observer(function SummaryCard() {
  const { order, isShipped } = useController(OrderDetailController)
  const { orderNo, createTime, payTypeName, payTime, delivery } = order!
  return (
    <XFormColumn gap={15}>
      <OrderNumber>{orderNo}</OrderNumber>
      <XFormBanner title="创建时间" value={timeText(createTime)} />
      {isShipped && (
        <>
          <XFormBanner title="支付方式" value={payTypeName} />
          <XFormBanner title="支付时间" value={timeText(payTime)} />
          <XFormBanner title="发货时间" value={timeText(delivery.createTime)} />
        </>
      )}
    </XFormColumn>
  )
})
