import { MeetingStatus } from '@/api/records/meeting/CreateMeetingParam'
import type { Account } from '../accounts'
import type { World } from '../World'

const HOUR_MS = 3600_000

const participant = ({ id, nickName, avatarUrl }: Account) => ({
  userId: id,
  faceUrl: avatarUrl,
  nickname: nickName,
  memberCount: 1,
  isGroup: false,
})

/** 小明 and 小红 have met once, with a recording, a summary and what was said. */
export function seedMeetings({ meetings, accounts, clock }: World) {
  const [ming, hong] = ['1001', '1002'].map((id) => accounts.get(id)!) as [Account, Account]
  const startTime = clock.now() - 26 * HOUR_MS
  const said: [Account, string][] = [
    [ming, '周末去爬山，大家觉得几点出发合适？'],
    [hong, '早上七点吧，山上中午太热。'],
    [ming, '好，那我来订车，你负责准备吃的。'],
    [hong, '没问题，周五之前买好。'],
  ]
  meetings.add(ming, {
    meetingName: '周末爬山准备会',
    roomId: '61880021',
    startTime,
    endTime: startTime + HOUR_MS / 2,
    duration: 30,
    meetingStatus: MeetingStatus.ended,
    requirePassword: false,
    password: null,
    muteOnEntryMode: 0,
    allowAddParticipants: true,
    participants: [participant(hong)],
    subject: '周末爬山准备会 30分钟',
    meetingType: 1,
    left: {
      recording: {
        fileUrl: '/media/samples/hill.mp4',
        thumbnailUrl: '/media/samples/hill.jpg',
        durationSeconds: 8,
        fileSize: 129_140,
      },
      summary: {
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
        skillId: null,
        skillVersion: null,
      },
      transcript: said.map(([speaker, text], at) => ({
        segmentId: String(at + 1),
        userId: speaker.id,
        nickname: speaker.nickName,
        avatarUrl: speaker.avatarUrl,
        text,
        timestamp: startTime + (at + 1) * 8000,
        isFinal: true,
      })),
    },
  })
}
