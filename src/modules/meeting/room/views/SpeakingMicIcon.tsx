import { Mic, MicOff } from 'lucide-react'
import { Icon } from '@/design/icon/Icon'
import styles from './SpeakingMicIcon.module.css'

interface Props {
  isSpeaking: boolean
  isMicOn: boolean
  /** The width and height, in units of the design. */
  size: number
}

/** A person's microphone: closed, open, or with spreading rings while they speak. */
export const SpeakingMicIcon = ({ isSpeaking, isMicOn, size }: Props) =>
  isSpeaking ? (
    <span className={styles.speaking} role="img" aria-label="正在说话" style={{ '--size': size }}>
      <i />
      <i />
      <i />
      <Icon of={Mic} size={0.85 * size} className={styles.pulse} />
    </span>
  ) : (
    <Icon of={isMicOn ? Mic : MicOff} size={size} className={isMicOn ? styles.on : styles.off} />
  )
