import * as z from 'zod/mini'
import { id, whole, wholeAmount } from '@/api/records/atoms'
import { listUnder } from '@/api/records/listUnder'
import { keptMessage } from '../favorites/keptMessage'

/** A featured message of a group as the server has it. */
export const ChatEssenceItem = z.object({
  id,
  /** The message's content type. */
  bookmarkType: whole,
  content: id,
  fileUrl: id,
  thumbnailUrl: id,
  size: wholeAmount,
  duration: wholeAmount,
  faceUrl: id,
  nickName: id,
  message: keptMessage,
})
export type ChatEssenceItem = z.infer<typeof ChatEssenceItem>

export const EssencePage = listUnder(['list'], ChatEssenceItem)
