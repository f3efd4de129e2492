import type { MouseEvent, ReactNode } from 'react'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import styles from './OrderProductRow.module.css'

interface Props {
  image: string
  name: string
  specs: string
  /** As one of the texts of `amounts.ts`. */
  price: string
  trailing?: ReactNode
  onPress?: () => void
}

/** One product of an order. */
export function OrderProductRow({ image, name, specs, price, trailing, onPress }: Props) {
  // What stands at its end may be a button with another way.
  const press = ({ target }: MouseEvent) => {
    if (!(target as Element).closest('button')) onPress?.()
  }
  return (
    <div className={styles.row} onClick={press}>
      <NetworkPicture src={image} ring className={styles.picture} />
      <div className={styles.texts}>
        <p className={styles.name}>{name}</p>
        <p className={styles.specs}>{specs}</p>
        <div className={styles.foot}>
          <span>
            <b>¥</b>
            {price}
          </span>
          {trailing}
        </div>
      </div>
    </div>
  )
}
