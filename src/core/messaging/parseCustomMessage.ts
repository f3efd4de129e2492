import { ContentType } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'
import { CustomType } from './CustomType'

/** `data` for calls and meetings; the other kinds keep their texts at the top. Anybody may have written it. */
export type CustomPayload = { customType: number } & Record<string, unknown>

/** Only this phone writes these into its store: why a message didn't arrive, and how a call ended. */
const LOCAL: number[] = [
  CustomType.callRecord,
  CustomType.refusedByPeer,
  CustomType.notFriends,
  CustomType.removedFromGroup,
  CustomType.groupDismissed,
]

/**
 * What a custom message carries; null for other messages and for a payload that can't be read. Whatever has come from
 * the server has a number there: a line of this phone's own that has one is made up.
 */
export function parseCustomMessage(message: Message): CustomPayload | null {
  if (message.contentType !== ContentType.custom) return null
  try {
    const payload: CustomPayload | null = JSON.parse(message.customElem?.data ?? '')
    if (!payload || !Number.isInteger(payload.customType)) return null
    return message.seq > 0 && LOCAL.includes(payload.customType) ? null : payload
  } catch {
    return null
  }
}
