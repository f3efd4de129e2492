import * as z from 'zod/mini'
import { readTime } from '@/platform/time/readTime'
import { looseListOf, orNull, text } from '../atoms'

const SummaryTopic = z.object({ title: text, detail: text })
const SummaryActionItem = z.object({ task: text, assignee: orNull(text), deadline: orNull(text) })

const generatedAt = /*#__PURE__*/ z.transform((value: unknown): number => {
  if (typeof value === 'string') return readTime(value) || 0
  return Number.isInteger(value) ? (value as number) : 0
})

/** What a meeting came to, written by the AI. Some of it comes under either of two names. */
export const MeetingSummary = /*#__PURE__*/ z.pipe(
  /*#__PURE__*/ z.transform((given) => {
    if (typeof given !== 'object' || !given) return given
    const record = given as Record<string, unknown>
    const either = (name: string, other: string) => ({ [name]: record[name] ?? record[other] })
    return {
      ...record,
      ...either('overview', 'summary'),
      ...either('topics', 'topicsJson'),
      ...either('decisions', 'decisionsJson'),
      ...either('actionItems', 'actionItemsJson'),
      ...either('participants', 'participantsJson'),
      ...either('generatedAt', 'createTime'),
    }
  }),
  /*#__PURE__*/ z.object({
    overview: text,
    transcriptSummary: text,
    topics: looseListOf(SummaryTopic),
    decisions: looseListOf(text),
    actionItems: looseListOf(SummaryActionItem),
    /** Names. */
    participants: looseListOf(text),
    /** 0 when it isn't known. */
    generatedAt,
  }),
)
export type MeetingSummary = z.infer<typeof MeetingSummary>
