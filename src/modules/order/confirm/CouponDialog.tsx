import type { PriceReduction } from '@/api/records/order/PriceReduction'
import { plainAmount } from '@/core/prices/amounts'
import { CouponCard } from '@/core/views/CouponCard'
import { GradientButton } from '@/design/button/GradientButton'
import { SheetFrame } from '@/design/dialog/SheetFrame'
import { nav } from '@/platform/navigation'
import styles from './CouponDialog.module.css'

interface Props {
  /** The coupons that the order uses. */
  coupons: PriceReduction[]
  /** The sum of all coupons. It shows if the coupons themselves don't tell their value. */
  couponPrice: number
}

/** Shows the coupons that the server has chosen for an order. */
export const CouponDialog = {
  /** Answers true if the user tapped the button, undefined if the dialog was closed in another way. */
  show: (props: Props): Promise<boolean | undefined> =>
    nav.show<boolean>((close) => <Sheet {...props} onClose={close} />, { kind: 'sheet' }),
}

const Sheet = ({ coupons, couponPrice, onClose }: Props & { onClose: (isConfirmed?: boolean) => void }) => (
  <SheetFrame
    title={`可用优惠券（${coupons.length}）`}
    height={0.8}
    onClose={onClose}
    footer={<GradientButton onPress={() => onClose(true)}>确定</GradientButton>}
  >
    <p className={styles.summary}>
      当前为最佳优惠，使用{coupons.length}张优惠券，共可抵用
      <b>¥{plainAmount(coupons[0]?.preferentialAmount ?? couponPrice)}</b>
    </p>
    {coupons.map((coupon, i) => (
      <CouponCard key={coupon.id || i} coupon={coupon} status="toUse" selected />
    ))}
  </SheetFrame>
)
