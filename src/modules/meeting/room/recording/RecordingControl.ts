import type { RecordingStatus } from '@/api/records/meeting/MeetingRecording'
import { ActionsSheet } from '@/design/dialog/ActionsSheet'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import { toast } from '@/design/overlay/feedback'
import { showSnackbar } from '@/design/overlay/showSnackbar'
import type { SignalHandlers } from '@/live/signalling/signals'
import type { MeetingRoomController } from '../MeetingRoomController'
import type { RoomPart } from '../RoomPart'

/**
 * The recording of the meeting, which the server makes. Its state comes from the server only, also for the user who has
 * started or stopped it.
 */
export class RecordingControl implements RoomPart {
  readonly handlers: SignalHandlers = {
    recordingStarted: this.become('recording'),
    recordingResumed: this.become('recording'),
    recordingPaused: this.become('paused'),
    recordingStopped: this.become('merging'),
    recordingReady: this.become('completed'),
    recordingFailed: this.become('failed'),
    recordingLockUser: this.become(),
    recordingStatus: ({ recordingStatus }) => {
      if (recordingStatus) this.room.state.recordingStatus = recordingStatus
    },
    recordingGranted: ({ userId }) => this.allow(userId, true),
    recordingRevoked: ({ userId }) => this.allow(userId, false),
  }

  constructor(private readonly room: MeetingRoomController) {}

  get canRecord(): boolean {
    const { isHostOrAdmin, recordingGranted } = this.room.state
    return isHostOrAdmin || recordingGranted
  }

  /** Whether a recording is running. A paused one counts. */
  get isRecording(): boolean {
    const { recordingStatus } = this.room.state
    return recordingStatus === 'recording' || recordingStatus === 'paused'
  }

  /** Starts a recording. If one is running, asks whether to pause, resume or stop it. */
  async showRecordingActionSheet() {
    const { room } = this
    const { recordingStatus } = room.state
    if (recordingStatus === 'merging') return showSnackbar('提示', '回放正在合成中，请稍后')
    const isNone = recordingStatus === 'deleted'
    if (!isNone && !this.isRecording) return
    if (!this.canRecord) return toast('需要主持人授权后才能录制')
    if (isNone) return this.startRecording()
    const isPaused = recordingStatus === 'paused'
    const action = await ActionsSheet.show({
      title: '录制中',
      actions: [
        isPaused ? { label: '录制恢复', value: 'resume' } : { label: '录制暂停', value: 'pause' },
        { label: '录制结束', value: 'stop', color: 'var(--color-error)' },
      ],
    })
    if (action === 'resume') await room.ask((signalling) => signalling.resumeRecording())
    if (action === 'pause') await room.ask((signalling) => signalling.pauseRecording())
    if (action === 'stop') await this.stopRecording()
  }

  private async startRecording() {
    const { recordingViewMode, recordingMultiStream } = this.room.state
    await this.room.ask((signalling) => signalling.startRecording(recordingViewMode, recordingMultiStream))
  }

  private async stopRecording() {
    // Another user may have stopped the recording while the sheet was open.
    if (!this.isRecording) return
    const isSure = await askToConfirm({
      title: '停止录制',
      message: '停止录制后将开始合成回放文件，确定要停止吗？',
      confirmText: '停止',
      confirmColor: 'var(--color-error)',
    })
    if (isSure) await this.room.ask((signalling) => signalling.stopRecording())
  }

  /** Without a status, the recording goes on as it is. */
  private become(status?: RecordingStatus): SignalHandlers['recordingStarted'] {
    return ({ viewMode, multiStream }) => {
      const { state } = this.room
      state.recordingStatus = status ?? state.recordingStatus
      state.recordingViewMode = viewMode ?? state.recordingViewMode
      state.recordingMultiStream = multiStream ?? state.recordingMultiStream
    }
  }

  private allow(userId: string | null, isAllowed: boolean) {
    const { state } = this.room
    if (userId === state.me.userId) state.recordingGranted = isAllowed
  }
}
