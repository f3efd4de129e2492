import { Headset } from 'lucide-react'
import { weChatAccess } from '@/core/sharing/weChatAccess'
import { FormColumn } from '@/design/form/FormColumn'
import { Icon } from '@/design/icon/Icon'
import styles from './ContactSeller.module.css'

/** A row that opens the seller's customer service. */
export const ContactSeller = () => (
  <FormColumn>
    <button type="button" className={styles.button} onClick={() => weChatAccess.openCustomerServiceChat()}>
      <Icon of={Headset} size={18} weight={1.6} />
      联系卖家
    </button>
  </FormColumn>
)
