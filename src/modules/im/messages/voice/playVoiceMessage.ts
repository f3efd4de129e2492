import { resourceUrls } from '@/core/messaging/resourceUrls'
import { voicePlayer } from '@/core/messaging/voicePlayer'
import type { Message } from '@/platform/im_engine/records'

/** What a tap on a voice message, or on a quote of it, does: it plays, or stops if it was playing. */
export function playVoiceMessage({ clientMsgID, soundElem }: Message) {
  if (!soundElem) return
  const { sourceUrl, soundPath } = soundElem
  // The server may have moved since the message was sent.
  voicePlayer.toggle(clientMsgID, soundPath, sourceUrl, resourceUrls.buildAbsoluteUrl(sourceUrl))
}
