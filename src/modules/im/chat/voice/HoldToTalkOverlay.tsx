import { Captions, X } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { Icon } from '@/design/icon/Icon'
import { VoiceBars } from '@/modules/im/composer/voice/VoiceBars'
import type { VoiceHold } from '@/modules/im/composer/voice/VoiceHold'
import styles from './HoldToTalkOverlay.module.css'

/** Covers the chat while the user speaks, and shows how loud, for how long, and what letting go will do. */
export const HoldToTalkOverlay = observer(function HoldToTalkOverlay({ hold }: { hold: VoiceHold }) {
  const { zone, seconds } = hold
  return (
    <div className={styles.veil} data-zone={zone}>
      <div className={styles.wave}>
        <VoiceBars hold={hold} count={20} silence={-50} heights={[4, 28]} />
      </div>
      <p role="timer">{seconds}s</p>
      <div className={styles.choices}>
        {zone === 'cancel' && <span className={styles.cancelLabel}>松手取消</span>}
        {zone === 'convert' && <span className={styles.convertLabel}>松手转文字</span>}
        <div className={styles.cancel}>
          <Icon of={X} />
        </div>
        <div className={styles.convert}>
          <Icon of={Captions} />
        </div>
        <div className={styles.send}>
          <svg viewBox="0 0 375 110" preserveAspectRatio="none" aria-hidden="true">
            <linearGradient id="voice-send" x2="0" y2="1">
              <stop stopColor="#646464" />
              <stop offset="1" stopColor="#878787" />
            </linearGradient>
            <path d="M0 110V66Q187.5 0 375 66V110" fill="url(#voice-send)" stroke="#878787" strokeWidth="4" />
          </svg>
          <span>{zone === 'send' ? '松开发送' : '语音'}</span>
        </div>
      </div>
    </div>
  )
})
