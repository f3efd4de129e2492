import * as z from 'zod/mini'
import { id, wholeAmount } from '@/api/records/atoms'
import { keptMessage } from './keptMessage'

/** What the server knows of a kept message, be it a user's favourite or a group's featured message. */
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
