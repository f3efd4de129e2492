import { parseCustomMessage } from '@/core/messaging/parseCustomMessage'
import type { Message } from '@/platform/im_engine/records'

/** The texts on the card of a mini-program. Values that aren't texts count as missing. */
export function cardTexts(message: Message) {
  const payload = parseCustomMessage(message)
  const text = (key: string) => {
    const value = payload?.[key]
    return typeof value === 'string' ? value : ''
  }
  return { title: text('title'), content: text('content'), imageUrl: text('imageUrl') }
}
