import { formatTime } from '@/platform/time/formatTime'
import type { MeetingSummary } from './MeetingSummary'

/** Empty when it isn't known. */
export const generatedTimeText = ({ generatedAt }: MeetingSummary): string =>
  generatedAt ? formatTime(generatedAt, 'yyyy-MM-dd HH:mm') : ''

/** What is to be done, and by whom and until when as far as that was said: "买菜 - 小红 - 周五". */
export const actionItemText = ({ task, assignee, deadline }: MeetingSummary['actionItems'][number]): string =>
  [task, ...[assignee, deadline].filter(Boolean)].join(' - ')

/** A summary as it is copied. */
export function toPlainText(summary: MeetingSummary): string {
  const { overview, transcriptSummary, topics, decisions, actionItems, participants } = summary
  const section = (title: string, lines: string[]) => (lines.length ? [[title, ...lines].join('\n')] : [])
  return [
    `会议AI总结\n生成时间：${generatedTimeText(summary)}\n参会人数：${participants.length}人`,
    ...section('【整体概要】', [overview]),
    ...section('【转写内容总结】', transcriptSummary ? [transcriptSummary] : []),
    ...section(
      '【讨论议题】',
      topics.map(({ title, detail }, at) => `${at + 1}. ${title}${detail && `\n   ${detail}`}`),
    ),
    ...section(
      '【决议】',
      decisions.map((decision) => `• ${decision}`),
    ),
    ...section(
      '【待办事项】',
      actionItems.map((item, at) => `${at + 1}. ${actionItemText(item)}`),
    ),
  ]
    .join('\n\n')
    .trim()
}
