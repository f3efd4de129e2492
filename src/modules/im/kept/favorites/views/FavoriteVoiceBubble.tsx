import { useEffect } from 'react'
import { resourceUrls } from '@/core/messaging/resourceUrls'
import { voicePlayer } from '@/core/messaging/voicePlayer'
import { VoiceStrip } from '@/modules/im/messages/voice/VoiceStrip'
import type { FavoriteItem } from '../FavoriteItem'
import styles from './FavoriteVoiceBubble.module.css'

/** A voice that plays when it is tapped, and stops when the view closes. */
export function FavoriteVoiceBubble({ item }: { item: FavoriteItem }) {
  const { id, mediaUrl, voiceDuration } = item
  const voiceId = `favorite_voice_${id}`
  useEffect(
    () => () => {
      if (voicePlayer.playingId === voiceId) voicePlayer.stopAllPlaying()
    },
    [voiceId],
  )
  return (
    <button
      type="button"
      className={styles.bubble}
      onClick={() => voicePlayer.toggle(voiceId, resourceUrls.buildAbsoluteUrl(mediaUrl))}
    >
      <VoiceStrip voiceId={voiceId} seconds={voiceDuration} />
    </button>
  )
}
