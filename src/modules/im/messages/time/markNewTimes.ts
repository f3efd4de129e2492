import type { Message } from '@/platform/im_engine/records'

const QUIET_MS = 6 * 60_000

/** Marks the messages that show their time above them: the first, and each that comes after a longer silence. */
export function markNewTimes(messages: Message[]): Message[] {
  let shown = Number.NEGATIVE_INFINITY
  if (!messages[0]?.sendTime) return messages
  for (const message of messages) {
    if (message.sendTime - shown < QUIET_MS) continue
    message.exMap = { ...message.exMap, showTime: true }
    shown = message.sendTime
  }
  return messages
}
