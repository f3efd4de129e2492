import { Gauge } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { SheetFrame } from '@/design/dialog/SheetFrame'
import { Icon } from '@/design/icon/Icon'
import { nav } from '@/platform/navigation'
import styles from './SpeedPanel.module.css'

interface Player {
  readonly speed: number
  setSpeed(speed: number): void
}

const SPEEDS = [0.75, 1, 1.25, 1.5, 2, 3]

/** A sheet to choose the speed of films. It stays open after a choice, so that the user can try several. */
export const SpeedPanel = {
  show: (player: Player) => nav.show((close) => <Panel player={player} onClose={close} />, { kind: 'sheet' }),
}

const Panel = observer(function Panel({ player, onClose }: { player: Player; onClose: () => void }) {
  const chosen = SPEEDS.find((speed) => Math.abs(speed - player.speed) < 0.01) ?? 1
  return (
    <SheetFrame title="设置" onClose={onClose}>
      <div className={styles.row}>
        <span className={styles.label}>
          <Icon of={Gauge} size={18} />
          倍速
        </span>
        <div className={styles.speeds} data-scroll-x="">
          {SPEEDS.map((speed) => (
            <button
              key={speed}
              type="button"
              aria-pressed={speed === chosen}
              onClick={() => player.setSpeed(speed)}
            >
              {speed}x
            </button>
          ))}
        </div>
      </div>
    </SheetFrame>
  )
})
