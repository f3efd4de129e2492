import { scriptedMeeting } from '@tests/scriptedMeeting'
import { expect, it, vi } from 'vitest'
import { ActionsSheet } from '@/design/dialog/ActionsSheet'
import * as dialogs from '@/design/dialog/askToConfirm'
import { feedback } from '@/design/overlay/feedback'
import '@tests/application'

it('follows the server alone from the start to the finished film', async () => {
  const { room, state, tell, asked } = await scriptedMeeting()
  const choose = (action: string) => vi.spyOn(ActionsSheet, 'show').mockResolvedValueOnce(action)
  const press = () => room.recording.showRecordingActionSheet()
  const sure = vi.spyOn(dialogs, 'askToConfirm').mockResolvedValueOnce(false)

  await press()
  expect(state.recordingStatus).toBe('deleted')
  tell('recordingStarted', { viewMode: 'activeSpeaker' })
  tell('recordingLockUser', { viewMode: 'locked' })
  // A permission for another user doesn't change anything here.
  tell('recordingGranted', { userId: '1002' })
  choose('pause')
  await press()
  tell('recordingPaused', {})
  choose('resume')
  await press()
  tell('recordingResumed', {})
  expect(state).toMatchObject({
    recordingStatus: 'recording',
    recordingViewMode: 'locked',
    recordingGranted: false,
  })

  choose('stop')
  await press()
  choose('stop')
  sure.mockResolvedValueOnce(true)
  await press()
  tell('recordingStopped', {})
  expect(state.recordingStatus).toBe('merging')
  tell('recordingReady', {})
  await press()
  const commands = ['startRecording', 'pauseRecording', 'resumeRecording', 'stopRecording']
  expect([state.recordingStatus, asked.map(([command]) => command)]).toEqual(['completed', commands])
})

it.each(['deleted', 'recording'] as const)(
  'leaves it to the host to let a guest record: %s',
  async (status) => {
    const { room, asked, tell } = await scriptedMeeting({ creatorId: '1002' })
    const sheet = vi.spyOn(ActionsSheet, 'show').mockClear().mockResolvedValue(undefined)
    tell('recordingStatus', { recordingStatus: status })
    await room.recording.showRecordingActionSheet()
    expect([feedback.shown?.text, asked, sheet.mock.calls]).toEqual(['需要主持人授权后才能录制', [], []])

    tell('recordingGranted', { userId: '1001' })
    await room.recording.showRecordingActionSheet()
    expect(asked.length + sheet.mock.calls.length).toBe(1)
  },
)
