import type { Message } from '@/platform/im_engine/records'
import { noticeParts } from './noticeParts'

/** The text of a friend or group notice; null for other messages. */
export const noticeText = (message: Message, me: string): string | null =>
  noticeParts(message, me)
    ?.map(({ text }) => text)
    .join('') ?? null
