import { useEffect } from 'react'
import { ResourceUrlUtil } from '@/im_common/media/ResourceUrlUtil'
import { VoicePlayerManager } from '@/im_common/voice/VoicePlayerManager'
import { VoiceStrip } from '@/im_common/voice/VoiceStrip'
import type { FavoriteItem } from '../FavoriteItem'
import styles from './FavoriteVoiceBubble.module.css'

/** A voice that plays at a tap, and ends with its view. */
export function FavoriteVoiceBubble({ item }: { item: FavoriteItem }) {
  const { id, mediaUrl, voiceDuration } = item
  const voiceId = `favorite_voice_${id}`
  useEffect(
    () => () => {
      if (VoicePlayerManager.playingId === voiceId) VoicePlayerManager.stopAllPlaying()
    },
    [voiceId],
  )
  return (
    <button
      type="button"
      className={styles.bubble}
      onClick={() => VoicePlayerManager.toggle(voiceId, ResourceUrlUtil.buildAbsoluteUrl(mediaUrl))}
    >
      <VoiceStrip voiceId={voiceId} seconds={voiceDuration} />
    </button>
  )
}
