import * as z from 'zod/mini'
import { readTime } from '@/platform/time/readTime'
import { looseListOf, text, textOf, whole } from '../atoms'

const SummaryTopic = z.object({ title: text, detail: text })
const SummaryActionItem = z.object({ task: text, assignee: textOf(null), deadline: textOf(null) })

/** In ms, or as a text. */
const generatedAt = /*#__PURE__*/ z.transform(
  (value: unknown): number => readTime(String(value)) || whole.parse(value),
)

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
