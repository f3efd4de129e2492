import * as z from 'zod/mini'
import { flagOf, id, text, whole } from '../atoms'

/** Something that somebody said. */
export const TranscriptionSegment = z.object({
  segmentId: id,
  userId: id,
  nickname: text,
  avatarUrl: text,
  text,
  timestamp: whole,
  /** False while the text may still change. */
  isFinal: flagOf(true),
})
export type TranscriptionSegment = z.infer<typeof TranscriptionSegment>
