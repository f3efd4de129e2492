/*
 * Shows the state that the chat's `voiceText` has for a message: nothing for 'none', a spinner
 * while 'loading', a fixed line for 'failed', and the words once the state is an object.
 */
import { observer } from 'mobx-react-lite'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import type { RowProps } from '../RowProps'
import styles from './VoiceTranscription.module.css'

/** The text of a voice message, if the user has asked for it. */
export const VoiceTranscription = observer(function VoiceTranscription({ chat, message }: RowProps) {
  // `observer` redraws only for observables read during its render, so the lookup belongs here.
  const transcription = chat.voiceText.of(message)
  if (transcription === 'none') return null
  return (
    <p className={styles.panel}>
      {transcription === 'loading' && (
        <>
          <ActivityIndicator size={16} />
          识别中...
        </>
      )}
      {transcription === 'failed' && '识别失败'}
      {typeof transcription === 'object' && <span>{transcription.text}</span>}
    </p>
  )
})
