import * as z from 'zod/mini'
import { whole } from '@/api/records/atoms'
import { listUnder } from '@/api/records/listUnder'
import { KeptRecord } from '../favorites/KeptRecord'

/** A featured message of a group as the server has it. */
export const ChatEssenceItem = z.extend(KeptRecord, {
  /** The message's content type. */
  bookmarkType: whole,
})
export type ChatEssenceItem = z.infer<typeof ChatEssenceItem>

export const EssencePage = listUnder(['list'], ChatEssenceItem)
