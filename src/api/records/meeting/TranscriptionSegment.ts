import * as z from 'zod/mini'
import { id, text, whole } from '../atoms'

/** The server writes this flag as a boolean, a number or a text. A missing flag counts as true. */
const isTrue = /*#__PURE__*/ z.transform((value: unknown) => {
  if (typeof value === 'string') return value === '1' || value.toLowerCase() === 'true'
  return value !== false && value !== 0
})

/** Something that somebody said. */
export const TranscriptionSegment = z.object({
  segmentId: id,
  userId: id,
  nickname: text,
  avatarUrl: text,
  text,
  timestamp: whole,
  /** False while the text may still change. */
  isFinal: z._default(isTrue, true),
})
export type TranscriptionSegment = z.infer<typeof TranscriptionSegment>
