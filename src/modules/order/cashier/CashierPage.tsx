import { useState } from 'react'
import { AppBar } from '@/design/bar/AppBar'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import { CompanionFrame } from '@/platform/companion_apps/CompanionFrame'
import styles from './CashierPage.module.css'
import { hearCashier } from './hearCashier'

interface Props {
  address: string
  onClose: () => void
}

/**
 * Shows the payment page of another company in a frame. The back key first goes back inside that page, as in a browser.
 */
export function CashierPage({ address, onClose }: Props) {
  const [isLoading, setLoading] = useState(true)
  return (
    <div className={styles.page}>
      <AppBar title="收银台" />
      <CompanionFrame
        address={address}
        title="收银台"
        onMessage={(message) => hearCashier(message, onClose)}
        onLoad={() => setLoading(false)}
      />
      {isLoading && <ActivityIndicator size={32} className={styles.loading} />}
    </div>
  )
}
