import { Store } from 'lucide-react'
import type { PricedGroup } from '@/api/records/order/PricedOrder'
import { Icon } from '@/design/icon/Icon'
import styles from './VenueTitle.module.css'

/** The name of an exhibition venue, above the products from there. */
export const VenueTitle = ({ order }: { order: PricedGroup }) => (
  <header className={styles.title}>
    <Icon of={Store} size={16} />
    <h2>{order.exhibitionParkName}</h2>
    {order.disabledPay && <b>会场已结束</b>}
  </header>
)
