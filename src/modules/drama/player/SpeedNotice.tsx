import { ChevronsUp, LockKeyhole } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { Icon } from '@/design/icon/Icon'
import styles from './SpeedNotice.module.css'
import type { SpeedPress } from './SpeedPress'

export const SpeedNotice = observer(function SpeedNotice({ press }: { press: SpeedPress }) {
  if (!press.notice) return null
  return (
    <p className={styles.notice} data-locked={press.isLocked ? '' : undefined}>
      <Icon of={press.isLocked ? LockKeyhole : ChevronsUp} size={16} />
      {press.notice}
    </p>
  )
})
