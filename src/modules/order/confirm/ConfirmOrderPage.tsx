import { observer } from 'mobx-react-lite'
import { type ReactNode, useRef } from 'react'
import type { PricedGroup, PricedOrder } from '@/api/records/order/PricedOrder'
import { plainAmount, pointsText, trimmedAmount } from '@/core/prices/amounts'
import { FailedView } from '@/core/views/FailedView'
import { GradientButton } from '@/design/button/GradientButton'
import { Card } from '@/design/form/Card'
import { FormRow } from '@/design/form/FormRow'
import { PageFrame } from '@/design/page/PageFrame'
import { ListSkeleton } from '@/design/state/ListSkeleton'
import { definePage, nav } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { PaymentChoice } from '../payment/PaymentChoice'
import { OutcomeView } from '../views/OutcomeView'
import { VenueTitle } from '../views/VenueTitle'
import { CheckoutAddress } from './CheckoutAddress'
import { ConfirmOrderController } from './ConfirmOrderController'
import styles from './ConfirmOrderPage.module.css'
import { ConfirmOrderProduct } from './ConfirmOrderProduct'
import { CouponDialog } from './CouponDialog'
import { PointsDialog } from './PointsDialog'

const ConfirmOrderPage = observer(function ConfirmOrderPage() {
  const controller = useController(ConfirmOrderController)
  const { pricedOrder: order, address, failure, refusal } = controller
  const scroller = useRef<HTMLDivElement>(null)
  const pay = async () => {
    // The user has to choose a payment channel. They are at the end of the page, often below the visible part.
    if (!(await controller.pay())) scroller.current?.scrollTo({ top: 9999, behavior: 'smooth' })
  }
  return (
    <PageFrame
      title="确认订单"
      padding={[6, 12, 20, 12]}
      scrollerRef={scroller}
      footer={order ? <BottomBar order={order} onPay={pay} /> : refusal !== null && <WayBack />}
    >
      {/* The address also shows when the price couldn't be loaded: choosing another one may solve the problem. */}
      {(order || failure !== null || !address.id) && (
        <CheckoutAddress address={address} onPress={() => controller.editAddress()} />
      )}
      {order && (
        <>
          <Card className={styles.order}>
            {order.orderList.map((one) => (
              <MallVenue key={one.orderNo} order={one} />
            ))}
            <Amounts order={order} />
          </Card>
          <PaymentChoice zeroPayable={order.zeroPayable} />
        </>
      )}
      {refusal !== null && (
        <div className={styles.refusal}>
          <OutcomeView picture="closed" title="暂时无法下单" hint={refusal} />
        </div>
      )}
      {failure !== null && refusal === null && (
        <FailedView failure={failure} onRetry={() => controller.load()} />
      )}
      {!order && failure === null && address.id && <ListSkeleton picture={80} />}
    </PageFrame>
  )
})

/** Leads back to the page before, where the user can choose something else. */
const WayBack = () => (
  <GradientButton onPress={() => nav.back()}>
    {useController(ConfirmOrderController).isFromCart ? '返回购物车' : '返回商品'}
  </GradientButton>
)

/** The products of one exhibition venue. */
const MallVenue = ({ order }: { order: PricedGroup }) => (
  <>
    <VenueTitle order={order} />
    {order.orderItemList.map((line, i) => (
      <ConfirmOrderProduct key={i} line={line} />
    ))}
  </>
)

const Amounts = observer(function Amounts({ order }: { order: PricedOrder }) {
  const controller = useController(ConfirmOrderController)
  const { couponIdList, userCouponList, couponPrice, memberPrice } = order
  const showCoupons = async () => {
    await CouponDialog.show({ coupons: userCouponList, couponPrice })
    if (userCouponList.length) await controller.load()
  }
  return (
    <div className={styles.amounts}>
      <FormRow title="商品总额" value={`¥${plainAmount(order.productPrice)}`} />
      <FormRow title="运费 | 包邮活动" value={`¥${trimmedAmount(order.totalPostage)}`} />
      <FormRow title="红包" value="不可用" />
      <FormRow
        title="优惠券"
        value={<Reduction>¥{trimmedAmount(couponPrice)}</Reduction>}
        arrow={couponIdList.length > 0}
        onPress={couponIdList.length ? showCoupons : undefined}
      />
      {memberPrice !== 0 && (
        <FormRow title="会员优惠" value={<Reduction>¥{trimmedAmount(memberPrice)}</Reduction>} />
      )}
      <FormRow title="活动优惠" value={<Reduction>¥{trimmedAmount(order.activityPrice)}</Reduction>} />
      <Points order={order} />
      <FormRow
        title={<b>应付</b>}
        value={<Reduction>¥{trimmedAmount(controller.payableAmount)}</Reduction>}
      />
    </div>
  )
})

const Reduction = ({ children }: { children: ReactNode }) => <b className={styles.reduction}>{children}</b>

const Points = observer(function Points({ order }: { order: PricedOrder }) {
  const controller = useController(ConfirmOrderController)
  const { availableIntegral, integralAmount, maxDeductAmount } = order
  if (availableIntegral <= 0 && integralAmount <= 0 && maxDeductAmount <= 0) return null
  const choose = async () => {
    const choice = await PointsDialog.show(order, controller.useIntegral)
    if (choice !== undefined) await controller.choosePoints(choice)
  }
  return (
    <FormRow
      title={
        <>
          积分抵扣<small className={styles.hint}> (还剩{pointsText(availableIntegral)}可用)</small>
        </>
      }
      value={
        controller.useIntegral && integralAmount > 0 ? (
          <Reduction>-¥{trimmedAmount(integralAmount)}</Reduction>
        ) : (
          '不使用'
        )
      }
      arrow
      onPress={choose}
    />
  )
})

const BottomBar = observer(function BottomBar(props: { order: PricedOrder; onPay: () => void }) {
  const { order, onPay } = props
  const controller = useController(ConfirmOrderController)
  const text = order.disabledPay ? '请选择其它商品' : order.zeroPayable ? '确认下单（¥0）' : '立即支付'
  return (
    <>
      <p className={styles.total}>合计 ¥{trimmedAmount(controller.payableAmount)}</p>
      <GradientButton
        needsLook
        height={45}
        background={order.disabledPay ? 'var(--color-hint)' : undefined}
        onPress={onPay}
      >
        {text}
      </GradientButton>
    </>
  )
})

export default definePage<'/order/confirm'>({
  bind: (args) => lazyPut(ConfirmOrderController, () => new ConfirmOrderController(args)),
  view: ConfirmOrderPage,
})
