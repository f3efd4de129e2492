import { splitAmount } from '../prices/amounts'
import styles from './PriceText.module.css'

interface Props {
  /** The amount as one of the texts of `amounts.ts`; empty shows nothing. */
  children: string
  /** The text size of the whole yuan. */
  size?: number
  className?: string
}

/** A price with large whole yuan, in the colour of the text around it. */
export function PriceText({ children, size = 21, className }: Props) {
  if (!children) return null
  const [whole, decimals] = splitAmount(children)
  return (
    <span className={className ? `${styles.price} ${className}` : styles.price} style={{ fontSize: 12 }}>
      ¥<span style={{ fontSize: size }}>{whole}</span>
      {decimals}
    </span>
  )
}
