import * as z from 'zod/mini'
import { id, wholeAmount } from '@/api/records/atoms'
import { keptMessage } from './keptMessage'

/** What the server has of a message that somebody or a group keeps. */
export const KeptRecord = z.object({
  id,
  content: id,
  fileUrl: id,
  thumbnailUrl: id,
  size: wholeAmount,
  duration: wholeAmount,
  faceUrl: id,
  nickName: id,
  message: keptMessage,
})
