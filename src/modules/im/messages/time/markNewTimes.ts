import type { Message } from '@/platform/im_engine/records'

const QUIET_MS = 6 * 60_000

/**
 * The messages of a chat, where those show their time that begin it or come after a longer silence. Messages that gain
 * a mark are copies: the given ones belong to the messaging engine.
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
