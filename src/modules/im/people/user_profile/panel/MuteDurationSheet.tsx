import { X } from 'lucide-react'
import { useState } from 'react'
import { GradientButton } from '@/design/button/GradientButton'
import { Icon } from '@/design/icon/Icon'
import { nav } from '@/platform/navigation'
import styles from './MuteDurationSheet.module.css'

const DAY_S = 86_400
const DURATIONS = [
  { label: '1天', seconds: DAY_S },
  { label: '7天', seconds: 7 * DAY_S },
  { label: '30天', seconds: 30 * DAY_S },
  { label: '1年', seconds: 365 * DAY_S },
]

/** Asks for how long a member of a group is to be muted. */
export const MuteDurationSheet = {
  /** Answers the seconds; undefined if the user cancels. */
  show: (): Promise<number | undefined> =>
    nav.show<number>((close) => <Sheet onClose={close} />, { kind: 'sheet', dismissible: true }),
}

function Sheet({ onClose }: { onClose: (seconds?: number) => void }) {
  const [chosen, setChosen] = useState(7 * DAY_S)
  return (
    <div className={styles.sheet}>
      <header>
        <h2>禁言时长</h2>
        <button type="button" className={styles.close} aria-label="关闭" onClick={() => onClose()}>
          <Icon of={X} size={20} />
        </button>
      </header>
      <div className={styles.list}>
        {DURATIONS.map(({ label, seconds }) => (
          <button
            key={label}
            type="button"
            aria-pressed={seconds === chosen}
            onClick={() => setChosen(seconds)}
          >
            {label}
          </button>
        ))}
      </div>
      <GradientButton onPress={() => onClose(chosen)}>确定</GradientButton>
    </div>
  )
}
