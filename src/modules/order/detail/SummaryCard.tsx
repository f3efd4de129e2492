import { observer } from 'mobx-react-lite'
import { timeText } from '@/core/texts/dates'
import { useController } from '@/platform/registry'
import { FormBanner } from '@/x_app_design/form/FormBanner'
import { FormColumn } from '@/x_app_design/form/FormColumn'
import { OrderNumber } from '../views/OrderNumber'
import { OrderDetailController } from './OrderDetailController'

/** The order's number, and when what happened. */
export const SummaryCard = observer(function SummaryCard() {
  const { order, isShipped } = useController(OrderDetailController)
  const { orderNo, createTime, payTypeName, payTime, delivery } = order!
  return (
    <FormColumn gap={15}>
      <OrderNumber>{orderNo}</OrderNumber>
      <FormBanner title="创建时间" value={timeText(createTime)} />
      {isShipped && (
        <>
          <FormBanner title="支付方式" value={payTypeName} />
          <FormBanner title="支付时间" value={timeText(payTime)} />
          <FormBanner title="发货时间" value={timeText(delivery.createTime)} />
        </>
      )}
    </FormColumn>
  )
})
