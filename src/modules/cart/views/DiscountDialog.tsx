import type { PricedCart } from '@/api/records/shop/PricedCart'
import { plainAmount, sumOf } from '@/core/prices/amounts'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { PriceText } from '@/core/views/PriceText'
import { SheetFrame } from '@/design/dialog/SheetFrame'
import { FormRow } from '@/design/form/FormRow'
import { nav } from '@/platform/navigation'
import styles from './DiscountDialog.module.css'

/** Explains how the cart's total is calculated. */
export const DiscountDialog = {
  show: (cart: PricedCart, pictures: string[]) =>
    nav.show<void>((close) => <Sheet cart={cart} pictures={pictures} onClose={close} />, {
      kind: 'sheet',
      dismissible: false,
    }),
}

function Sheet({ cart, pictures, onClose }: { cart: PricedCart; pictures: string[]; onClose: () => void }) {
  const { productPrice, couponPrice, activityPrice, memberAmount, totalPrice } = cart
  const reductions = [
    { title: '优惠券', amount: couponPrice },
    { title: '一口价', amount: activityPrice },
    { title: '会员价', amount: memberAmount },
  ]
  return (
    <SheetFrame
      title="金额明细"
      hint="已帮您选择最优惠方案，实际优惠金额请以下"
      height={0.6}
      onClose={onClose}
    >
      <div className={styles.list}>
        <div className={styles.pictures} data-scroll-x>
          {pictures.map((src, i) => (
            <NetworkPicture key={i} src={src} className={styles.picture} />
          ))}
        </div>
        <FormRow
          title="商品总价"
          value={<PriceText className={styles.price}>{plainAmount(productPrice)}</PriceText>}
        />
        <FormRow title="共减" value={<b>¥{plainAmount(sumOf([memberAmount, activityPrice]))}</b>} />
        {reductions.map(
          ({ title, amount }) =>
            amount > 0 && <FormRow key={title} title={title} value={<b>减¥{plainAmount(amount)}</b>} />,
        )}
        <FormRow
          title="合计"
          value={<PriceText className={styles.price}>{plainAmount(totalPrice)}</PriceText>}
        />
      </div>
    </SheetFrame>
  )
}
