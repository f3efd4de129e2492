import { ChevronUp } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { fixedAmount } from '@/core/prices/amounts'
import { PriceText } from '@/core/views/PriceText'
import { GradientButton } from '@/design/button/GradientButton'
import { Radio } from '@/design/form/Radio'
import { Icon } from '@/design/icon/Icon'
import { useController } from '@/platform/registry'
import { CartController } from '../CartController'
import styles from './CartBottomBar.module.css'
import { DiscountDialog } from './DiscountDialog'

/** The price of all ticked lines, and the button that leads to checkout. */
export const CartBottomBar = observer(function CartBottomBar() {
  const cart = useController(CartController)
  return (
    <div className={styles.bar}>
      <button
        type="button"
        className={styles.all}
        aria-pressed={cart.isAllSelected}
        onClick={() => cart.toggleAll()}
      >
        <Radio selected={cart.isAllSelected} />
        全选
      </button>
      <div className={styles.totals} aria-busy={cart.state !== 'priced'}>
        <p>
          合计：
          <PriceText>{fixedAmount(cart.pricedCart?.totalPrice ?? 0)}</PriceText>
        </p>
        <button type="button" onClick={() => showAmounts(cart)}>
          共减
          <b>
            ¥{fixedAmount(cart.totalReduction)}｜明细 <Icon of={ChevronUp} size={12} />
          </b>
        </button>
      </div>
      <GradientButton width={120} onPress={() => cart.checkOut()}>
        结算({cart.selectedCount})
      </GradientButton>
    </div>
  )
})

async function showAmounts(cart: CartController) {
  if (await cart.settle()) await DiscountDialog.show(cart.pricedCart!, cart.selectedPictures)
}
