import type { Message } from '@/platform/im_engine/records'
import { ResourceUrlUtil } from '../media/ResourceUrlUtil'
import { VoicePlayerManager } from './VoicePlayerManager'

/** What a tap on a voice message, or on a quote of it, does: it plays, or stops if it was playing. */
export function playVoiceMessage({ clientMsgID, soundElem }: Message) {
  if (!soundElem) return
  const { sourceUrl, soundPath } = soundElem
  // The server may have moved since the message was sent.
  VoicePlayerManager.toggle(clientMsgID, soundPath, sourceUrl, ResourceUrlUtil.buildAbsoluteUrl(sourceUrl))
}
