import type { Message } from '@/platform/im_engine/records'
import { resourceUrls } from '../media/resourceUrls'
import { voicePlayer } from './voicePlayer'

/** What a tap on a voice message, or on a quote of it, does: it plays, or stops if it was playing. */
export function playVoiceMessage({ clientMsgID, soundElem }: Message) {
  if (!soundElem) return
  const { sourceUrl, soundPath } = soundElem
  // The server may have moved since the message was sent.
  voicePlayer.toggle(clientMsgID, soundPath, sourceUrl, resourceUrls.buildAbsoluteUrl(sourceUrl))
}
