import { observer } from 'mobx-react-lite'
import { plainAmount } from '../prices/amounts'
import { ownPrice } from '../prices/ownPrice'
import styles from './OwnPrice.module.css'
import { PriceText } from './PriceText'

interface Props {
  price: number | null
  memberPrice: number | null
  size?: number
}

/** What the user pays for a product in a list. */
export const OwnPrice = observer(function OwnPrice({ price, memberPrice, size }: Props) {
  const { amount, isMemberPrice } = ownPrice(price, memberPrice)
  return (
    <span className={styles.price}>
      <PriceText size={size}>{plainAmount(amount)}</PriceText>
      {isMemberPrice && ' 会员价'}
    </span>
  )
})
