import type { Message } from '@/platform/im_engine/records'

const QUIET_MS = 6 * 60_000

/**
 * Marks the messages that show their time: the first one, and those that come after a longer silence. Marked messages
 * are copies, because the given ones belong to the messaging engine.
 */
export function markNewTimes(messages: Message[]): Message[] {
  if (!messages[0]?.sendTime) return messages
  let shown = Number.NEGATIVE_INFINITY
  return messages.map((message) => {
    if (message.sendTime - shown < QUIET_MS) return message
    shown = message.sendTime
    return { ...message, exMap: { ...message.exMap, showTime: true } }
  })
}
