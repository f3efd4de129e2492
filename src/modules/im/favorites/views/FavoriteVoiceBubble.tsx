/*
 * Plays a favourite's voice through the shared `voicePlayer`, which knows it by an id made from
 * the favourite's own.
 */
import { useEffect } from 'react'
import { resourceUrls } from '@/im_common/media/resourceUrls'
import { VoiceStrip } from '@/im_common/voice/VoiceStrip'
import { voicePlayer } from '@/im_common/voice/voicePlayer'
import type { FavoriteItem } from '../FavoriteItem'
import styles from './FavoriteVoiceBubble.module.css'

/** A voice that plays at a tap, and ends with its view. */
export function FavoriteVoiceBubble({ item }: { item: FavoriteItem }) {
  const { id, mediaUrl, voiceDuration } = item
  const voiceId = `favorite_voice_${id}`
  // The player is shared, so only this voice may be stopped on leaving: without the check,
  // removing one bubble would silence another that is playing.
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
