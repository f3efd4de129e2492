import { ChevronRight } from 'lucide-react'
import type { ReactNode } from 'react'
import { Card } from '@/design/form/Card'
import { Icon } from '@/design/icon/Icon'
import styles from './OrderDestination.module.css'

interface Props {
  /** The name and phone number of the person who gets the parcel. */
  receiver: string
  address: string
  /** Shows above the address. */
  header?: ReactNode
  /** Runs when the user wants to change the address. Without it the address can't be changed. */
  onEdit?: () => void
}

/** The delivery address of an order. */
export function OrderDestination({ receiver, address, header, onEdit }: Props) {
  return (
    <Card>
      {header}
      <div className={styles.row}>
        <div className={styles.texts}>
          <p className={styles.address}>{address}</p>
          <p className={styles.receiver}>{receiver}</p>
        </div>
        {onEdit && (
          <button type="button" className={styles.edit} onClick={onEdit}>
            修改
            <Icon of={ChevronRight} size={12} />
          </button>
        )}
      </div>
    </Card>
  )
}
