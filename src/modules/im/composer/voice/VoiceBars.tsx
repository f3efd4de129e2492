import { observer } from 'mobx-react-lite'
import styles from './VoiceBars.module.css'
import type { VoiceHold } from './VoiceHold'

interface Props {
  hold: VoiceHold
  count: number
  /** Everything below this level is drawn as silence, in dB. */
  silence: number
  /** The height of a silent bar, and of the loudest one. */
  heights: [number, number]
}

/** Bars that show how loud somebody speaks, with the newest at the right. */
export const VoiceBars = observer(function VoiceBars({ hold: { levels }, count, silence, heights }: Props) {
  const [lowest, highest] = heights
  return Array.from({ length: count }, (_, at) => {
    const level = 1 - Math.max(levels.at(at - count) ?? silence, silence) / silence
    return <i key={at} className={styles.bar} style={{ '--height': lowest + level * (highest - lowest) }} />
  })
})
