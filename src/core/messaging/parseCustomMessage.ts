import { ContentType } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'

/** `data` for calls and meetings; the other kinds keep their texts at the top. Anybody may have written it. */
export type CustomPayload = { customType: number } & Record<string, unknown>

/** What a custom message carries; null for other messages and for a payload that can't be read. */
export function parseCustomMessage(message: Message): CustomPayload | null {
  if (message.contentType !== ContentType.custom) return null
  try {
    const payload: CustomPayload | null = JSON.parse(message.customElem?.data ?? '')
    return Number.isInteger(payload?.customType) ? payload : null
  } catch {
    return null
  }
}
