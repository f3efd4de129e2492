import { MeetingStatus } from '@/api/records/meeting/NewMeeting'
import type { Account } from '../accounts'
import type { World } from '../World'
import type { Left } from './Meetings'

const HOUR_MS = 3600_000
const DAY_MS = 24 * HOUR_MS

const film = {
  fileUrl: '/media/samples/meeting.mp4',
  thumbnailUrl: '/media/samples/meeting.jpg',
  durationSeconds: 41,
  fileSize: 297_080,
}
const unmade = { fileUrl: null, thumbnailUrl: null, durationSeconds: 0, fileSize: null }

/** Who says what, and so many ms after the beginning. */
type Said = [ms: number, userId: string, text: string][]

/** In the film. */
const SAID: Said = [
  [1000, '1001', '周末去爬山，大家觉得几点出发合适？'],
  [7169, '1002', '早上七点吧，山上中午太热。'],
  [11_833, '1001', '好，那我来订车，你负责准备吃的。'],
  [17_364, '1002', '没问题，周五之前买好。'],
  [21_138, '1002', '要不要带雨衣？天气预报说下午可能下雨。'],
  [27_638, '1001', '带上吧，轻便的就行。'],
  [31_723, '1001', '集合就在地铁站东门，我六点五十到。'],
  [37_798, '1002', '好的，那周六见！'],
]
const SAID_OF_MOVING: Said = [
  [4000, '1002', '纸箱买好了吗？'],
  [9000, '1001', '买好了，周日上午开始搬。'],
]

/** 小明 and 小红 have met: once with all that can be left of a meeting, then once for each thing that may be missing. */
export function seedMeetings(world: World) {
  const { clock, accounts } = world
  const [ming, hong] = ['1001', '1002'].map((id) => accounts.get(id)) as [Account, Account]
  const startTime = clock.now() - 26 * HOUR_MS
  const transcriptOf = (said: Said, start: number) =>
    said.map(([ms, userId, text], at) => ({
      segmentId: String(at + 1),
      userId,
      nickname: accounts.get(userId)!.nickName,
      avatarUrl: accounts.get(userId)!.avatarUrl,
      text,
      timestamp: start + ms,
      isFinal: true,
    }))
  const summary: Left['summary'] = {
    overview: '会议确定了周末爬山的出发时间和分工。',
    transcriptSummary: '小明提议讨论出发时间，小红建议早上七点出发，两人分配了订车和采购的任务。',
    topics: [{ title: '出发时间', detail: '中午山上太热，早上七点出发' }],
    decisions: ['周六早上七点出发'],
    actionItems: [
      { task: '订车', assignee: '小明', deadline: null },
      { task: '准备吃的', assignee: '小红', deadline: '周五' },
    ],
    participants: ['小明', '小红'],
    generatedAt: startTime + HOUR_MS,
  }
  const past: [name: string, left: Left][] = [
    ['周末爬山准备会', { recording: film, summary, transcript: transcriptOf(SAID, startTime) }],
    ['新书共读', { recording: { ...unmade, status: 'merging' }, transcript: [] }],
    ['装修方案讨论', { recording: { ...unmade, status: 'failed' }, transcript: [] }],
    ['生日会筹备', { recording: unmade, transcript: [] }],
    ['旅行照片分享', { recording: { ...film, fileUrl: '/media/samples/lost.mp4' }, transcript: [] }],
    // Its sentences are timed from the beginning: the records know both ways.
    ['搬家清单', { transcript: transcriptOf(SAID_OF_MOVING, 0) }],
    // More than a page of them.
    ...Array.from({ length: 20 }, (_, at): [string, Left] => [
      `每日例会（第${20 - at}次）`,
      { recording: { ...film, recordType: 1 }, transcript: [] },
    ]),
  ]
  for (const [at, [meetingName, left]] of past.entries()) {
    const start = startTime - at * DAY_MS
    world.meetings.add(ming, {
      meetingName,
      roomId: String(61880021 + at),
      startTime: start,
      endTime: start + HOUR_MS / 2,
      duration: 30,
      meetingStatus: MeetingStatus.ended,
      requirePassword: false,
      password: null,
      muteOnEntryMode: 0,
      allowAddParticipants: true,
      participants: [
        { userId: hong.id, faceUrl: hong.avatarUrl, nickname: hong.nickName, memberCount: 1, isGroup: false },
      ],
      subject: `${meetingName} 30分钟`,
      meetingType: 1,
      left,
    })
  }
}
