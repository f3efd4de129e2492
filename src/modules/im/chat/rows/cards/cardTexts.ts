import { parseCustomMessage } from '@/core/messaging/parseCustomMessage'
import type { Message } from '@/platform/im_engine/records'

/** What a mini-program wrote on its card. What isn't a text counts as missing. */
export function cardTexts(message: Message) {
  const payload = parseCustomMessage(message)
  const text = (key: string) => {
    const value = payload?.[key]
    return typeof value === 'string' ? value : ''
  }
  return { title: text('title'), content: text('content'), imageUrl: text('imageUrl') }
}
