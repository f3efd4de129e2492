import { scriptedMeeting } from '@tests/scriptedMeeting'
import { expect, it } from 'vitest'
import { MeetingSummary } from '@/api/records/meeting/MeetingSummary'
import type { TranscriptionSegment } from '@/api/records/meeting/TranscriptionSegment'
import { nav } from '@/platform/navigation'
import '@tests/application'

const heard = (segmentId: string, text: string, isFinal = false): TranscriptionSegment => ({
  ...{ segmentId, text, isFinal, userId: '1002', nickname: '小红', avatarUrl: '', timestamp: 1 },
})

it('keeps one row for a sentence that grows, and all of them when it starts anew', async () => {
  const { room, state, tell, asked } = await scriptedMeeting()
  const texts = () => state.transcriptionSegments.map(({ text }) => text)
  room.transcription.startOrOpen()
  expect([asked, state.isTranscribing]).toEqual([[['startTranscription']], false])

  tell('transcriptionStarted', { startedBy: '1001' })
  tell('transcriptionUpdate', { segments: [heard('a', '大家')] })
  tell('transcriptionUpdate', { segments: [heard('a', '大家好', true), heard('b', '我')] })
  tell('transcriptionStopped', {})
  expect(state).toMatchObject({ isTranscribing: false, transcriptionStopped: true, hadTranscription: true })
  tell('transcriptionStatus', { active: true, recentSegments: [] })
  expect([texts(), state.transcriptionStopped]).toEqual([['大家好', '我'], false])
  tell('transcriptionStatus', { active: true, recentSegments: [heard('b', '我们开始', true)] })
  expect(texts()).toEqual(['我们开始'])
})

it('shows the summary as soon as there is one', async () => {
  const { state, tell } = await scriptedMeeting()
  tell('summaryReady', { summary: MeetingSummary.parse({ overview: '定了时间' }) })
  expect([state.meetingSummary?.overview, nav.top?.kind]).toEqual(['定了时间', 'dialog'])
})
