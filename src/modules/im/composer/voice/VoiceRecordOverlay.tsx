import { observer } from 'mobx-react-lite'
import { imTexts } from '@/design/strings/imTexts'
import { VoiceBars } from './VoiceBars'
import type { VoiceHold } from './VoiceHold'
import styles from './VoiceRecordOverlay.module.css'

/** Covers the page while the user speaks, and shows how loud they are and what letting go will do. */
export const VoiceRecordOverlay = observer(function VoiceRecordOverlay({ hold }: { hold: VoiceHold }) {
  return (
    <div className={styles.veil} data-zone={hold.zone}>
      <div className={styles.bubble}>
        <VoiceBars hold={hold} count={28} silence={-60} heights={[4.8, 24]} />
      </div>
      <div className={styles.panel}>
        <div className={styles.cancel}>{imTexts.cancel}</div>
        <div className={styles.convert}>滑到这里转文字</div>
        <div className={styles.send}>松开发送</div>
      </div>
    </div>
  )
})
