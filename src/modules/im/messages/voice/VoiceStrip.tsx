import { observer } from 'mobx-react-lite'
import { voicePlayer } from '@/core/messaging/voicePlayer'
import styles from './VoiceStrip.module.css'
import { VoiceWaveAnimation } from './VoiceWaveAnimation'

interface Props {
  /** The id by which `voicePlayer` plays this voice. */
  voiceId: string
  seconds: number
  /** Turns the strip round, as in the user's own messages. */
  isMine?: boolean
}

/** The wave and the length of a voice, in the colour of the text around it. The caller adds ground and tap. */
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
