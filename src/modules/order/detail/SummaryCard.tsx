import { observer } from 'mobx-react-lite'
import { timeText } from '@/core/texts/dates'
import { Card } from '@/design/form/Card'
import { FormRow } from '@/design/form/FormRow'
import { useController } from '@/platform/registry'
import { OrderNumber } from '../views/OrderNumber'
import { OrderDetailController } from './OrderDetailController'

/** The order's number, and the times of its payment, delivery and so on. */
export const SummaryCard = observer(function SummaryCard() {
  const { order, isShipped } = useController(OrderDetailController)
  const { orderNo, createTime, payTypeName, payTime, delivery } = order!
  return (
    <Card gap={15}>
      <OrderNumber>{orderNo}</OrderNumber>
      <FormRow title="创建时间" value={timeText(createTime)} />
      {isShipped && (
        <>
          <FormRow title="支付方式" value={payTypeName} />
          <FormRow title="支付时间" value={timeText(payTime)} />
          <FormRow title="发货时间" value={timeText(delivery.createTime)} />
        </>
      )}
    </Card>
  )
})
