import { observer } from 'mobx-react-lite'
import { useRef } from 'react'
import { LoadedView } from '@/core/views/LoadedView'
import { GradientButton } from '@/design/button/GradientButton'
import { Cards } from '@/design/form/Cards'
import { PageFrame } from '@/design/page/PageFrame'
import { ListSkeleton } from '@/design/state/ListSkeleton'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { orderButtonTexts } from '../actions/orderButtons'
import { PaymentChoice } from '../payment/PaymentChoice'
import { ContactSeller } from '../views/ContactSeller'
import { DeliveryCard } from './DeliveryCard'
import { LinesCard } from './LinesCard'
import { type DetailButton, OrderDetailController } from './OrderDetailController'
import styles from './OrderDetailPage.module.css'
import { OrderStatusBanner } from './OrderStatusBanner'
import { SummaryCard } from './SummaryCard'

const OrderDetailPage = observer(function OrderDetailPage() {
  const controller = useController(OrderDetailController)
  const { status, deadline, buttons } = controller
  const payment = useRef<HTMLDivElement>(null)
  const pay = async () => {
    if (!(await controller.pay())) payment.current?.scrollIntoView({ block: 'center', behavior: 'smooth' })
  }
  return (
    <PageFrame
      title="订单详情"
      padding={[6, 12, 20, 12]}
      onRefresh={() => controller.load()}
      footer={buttons.length > 0 && <BottomBar onPay={pay} />}
    >
      <LoadedView of={controller.record} waiting={<ListSkeleton rows={3} picture={80} />}>
        {(order) => (
          <Cards>
            <OrderStatusBanner status={status} title={order.statusName} deadline={deadline} />
            {controller.showAddress && <DeliveryCard />}
            <LinesCard />
            <SummaryCard />
            {status === 'pendingPayment' && (
              <div ref={payment}>
                <PaymentChoice zeroPayable={controller.zeroPayable} />
              </div>
            )}
            <ContactSeller />
          </Cards>
        )}
      </LoadedView>
    </PageFrame>
  )
})

const texts: Record<DetailButton, string> = {
  ...orderButtonTexts,
  remove: '删除订单',
  followRefund: '查看退款进度',
}

const BottomBar = observer(function BottomBar({ onPay }: { onPay: () => void }) {
  const controller = useController(OrderDetailController)
  return (
    <div className={styles.bar}>
      {controller.buttons.map((button) => (
        <GradientButton
          key={button}
          {...(button !== 'receive' && { background: '#eee', color: 'var(--color-label)' })}
          onPress={() => controller.onButtonClick(button)}
        >
          {texts[button]}
        </GradientButton>
      ))}
      {controller.status === 'pendingPayment' && (
        <GradientButton needsLook onPress={onPay}>
          继续支付
        </GradientButton>
      )}
    </div>
  )
})

export default definePage<'/order/detail'>({
  bind: ({ id }) => lazyPut(OrderDetailController, () => new OrderDetailController(id)),
  view: OrderDetailPage,
})
