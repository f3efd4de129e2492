import { observer } from 'mobx-react-lite'
import styles from './VoiceBars.module.css'
import type { VoiceHold } from './VoiceHold'

interface Props {
  hold: VoiceHold
  count: number
  /** In dB: what is drawn as silence. */
  silence: number
  /** Of a silent bar and of the loudest. */
  heights: [number, number]
}

/** How loud somebody speaks, the newest moment at the right. */
export const VoiceBars = observer(function VoiceBars({ hold: { levels }, count, silence, heights }: Props) {
  const [lowest, highest] = heights
  return Array.from({ length: count }, (_, at) => {
    const level = 1 - Math.max(levels.at(at - count) ?? silence, silence) / silence
    return <i key={at} className={styles.bar} style={{ '--height': lowest + level * (highest - lowest) }} />
  })
})
