import { ChevronRight } from 'lucide-react'
import type { ReactNode } from 'react'
import { FormColumn } from '@/design/form/FormColumn'
import { Icon } from '@/design/icon/Icon'
import styles from './OrderDestination.module.css'

interface Props {
  /** Name and phone. */
  receiver: string
  address: string
  /** Stands above the address. */
  header?: ReactNode
  /** Without it the address can't be changed. */
  onEdit?: () => void
}

/** Where an order goes. */
export function OrderDestination({ receiver, address, header, onEdit }: Props) {
  return (
    <FormColumn>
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
    </FormColumn>
  )
}
