import type { MouseEvent, ReactNode } from 'react'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import styles from './OrderProductRow.module.css'

interface Props {
  image: string
  name: string
  specs: string
  /** The price as text, made with a function of `amounts.ts`. */
  price: string
  trailing?: ReactNode
  onPress?: () => void
}

/** One product of an order. */
export function OrderProductRow({ image, name, specs, price, trailing, onPress }: Props) {
  // A tap on a button at the row's end must not open the row as well.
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
