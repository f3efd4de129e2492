import type { MeetingSummary } from '@/api/records/meeting/MeetingSummary'
import type { TranscriptionSegment } from '@/api/records/meeting/TranscriptionSegment'

interface Sentence {
  text: string
  /** The topic that the sentence adds to the meeting's summary. */
  topic?: { title: string; detail: string }
  decision?: string
  /** The task that the speaker takes on with this sentence. */
  task?: { task: string; deadline: string | null }
}

/** What people are taken to say in a meeting, in this order: this server can't understand them. */
export const sentences: readonly Sentence[] = [
  {
    text: '周末去爬山，大家觉得几点出发合适？',
    topic: { title: '出发时间', detail: '中午山上太热，早上七点出发' },
  },
  { text: '早上七点吧，山上中午太热。', decision: '周六早上七点出发' },
  { text: '好，那我来订车，你负责准备吃的。', task: { task: '订车', deadline: null } },
  { text: '没问题，周五之前买好。', task: { task: '准备吃的', deadline: '周五' } },
  {
    text: '路线有两条，北坡近一些，南坡风景好。',
    topic: { title: '路线', detail: '北坡较近，南坡风景好，也更好走' },
  },
  { text: '第一次去的人多，走南坡比较稳。', decision: '走南坡路线' },
  { text: '那我把路线图整理好，发到群里。', task: { task: '整理路线图', deadline: '今天' } },
  {
    text: '要不要带雨衣？天气预报说下午可能下雨。',
    topic: { title: '天气', detail: '下午可能下雨' },
  },
  { text: '带上吧，轻便的就行。', decision: '带上轻便的雨衣' },
  { text: '集合就在地铁站东门，我六点五十到。', decision: '在地铁站东门集合' },
  { text: '雨大的话就改到周日，周五晚上再确认一次。', decision: '雨大就改到周日' },
  {
    text: '我周五晚上看一下天气，然后通知大家。',
    task: { task: '确认天气并通知大家', deadline: '周五晚上' },
  },
  { text: '好的，那周六见！' },
]

/** What a meeting came to, by all that was said in it. */
export function summaryOf(
  transcript: readonly TranscriptionSegment[],
  attendees: ReadonlyMap<string, string>,
  generatedAt: number,
): MeetingSummary {
  const speakers = transcript.map(({ userId, nickname }) => [userId, nickname] as const)
  const participants = [...new Map([...attendees, ...speakers]).values()]
  const said = sentences.flatMap((sentence) => {
    const segment = transcript.find(({ text }) => text === sentence.text)
    return segment ? [{ ...sentence, speaker: segment.nickname }] : []
  })
  const topics = said.flatMap(({ topic = [] }) => topic)
  const about = topics.map(({ title }) => title).join('、') || '各项安排'
  return {
    overview: `${participants.join('、')}参加了会议，讨论了${about}。`,
    transcriptSummary: [...new Set(transcript.map(({ nickname, text }) => `${nickname}：${text}`))].join(
      '\n',
    ),
    topics,
    decisions: said.flatMap(({ decision = [] }) => decision),
    actionItems: said.flatMap(({ task, speaker }) => (task ? { ...task, assignee: speaker } : [])),
    participants,
    generatedAt,
  }
}
