import { Headset } from 'lucide-react'
import { weChatAccess } from '@/core/sharing/weChatAccess'
import { Icon } from '@/design/icon/Icon'
import styles from './ServiceButton.module.css'

/** A button in a page's bar that opens the customer service. */
export const ServiceButton = () => (
  <button
    type="button"
    className={styles.button}
    aria-label="联系客服"
    onClick={() => weChatAccess.openCustomerServiceChat()}
  >
    <Icon of={Headset} size={22} weight={1.8} />
  </button>
)
