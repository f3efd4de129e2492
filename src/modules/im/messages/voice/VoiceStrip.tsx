import { observer } from 'mobx-react-lite'
import { voicePlayer } from '@/core/messaging/voicePlayer'
import styles from './VoiceStrip.module.css'
import { VoiceWaveAnimation } from './VoiceWaveAnimation'

interface Props {
  /** By which `voicePlayer` plays it. */
  voiceId: string
  seconds: number
  /** The other way round, as own messages are. */
  isMine?: boolean
}

/** A voice's wave and its length, in the colour of the text around it. Whoever shows it gives it a ground and the tap. */
export const VoiceStrip = observer(function VoiceStrip({ voiceId, seconds, isMine }: Props) {
  const isPlaying = voicePlayer.playingId === voiceId
  return (
    <span
      className={styles.strip}
      role="img"
      aria-label={`语音 ${seconds} 秒${isPlaying ? '，正在播放' : ''}`}
      data-mine={isMine || undefined}
    >
      <VoiceWaveAnimation isPlaying={isPlaying} />
      {seconds}"
    </span>
  )
})
