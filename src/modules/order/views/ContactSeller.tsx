import { Headset } from 'lucide-react'
import { weChatAccess } from '@/core/sharing/weChatAccess'
import { Card } from '@/design/form/Card'
import { Icon } from '@/design/icon/Icon'
import styles from './ContactSeller.module.css'

/** A row that opens the seller's customer service. */
export const ContactSeller = () => (
  <Card>
    <button type="button" className={styles.button} onClick={() => weChatAccess.openCustomerServiceChat()}>
      <Icon of={Headset} size={18} weight={1.6} />
      联系卖家
    </button>
  </Card>
)
