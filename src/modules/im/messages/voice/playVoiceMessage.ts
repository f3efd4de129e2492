import { resourceUrls } from '@/core/messaging/resourceUrls'
import { voicePlayer } from '@/core/messaging/voicePlayer'
import type { Message } from '@/platform/im_engine/records'

/** Plays a voice message after a tap, or stops it if it is playing. */
export function playVoiceMessage({ clientMsgID, soundElem }: Message) {
  if (!soundElem) return
  const { sourceUrl, soundPath } = soundElem
  // The address is built anew, because the server may have moved since the message was sent.
  voicePlayer.toggle(clientMsgID, soundPath, sourceUrl, resourceUrls.buildAbsoluteUrl(sourceUrl))
}
