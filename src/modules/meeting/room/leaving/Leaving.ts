import { Apis } from '@/api/Apis'
import { tellFailure } from '@/core/failures/tellFailure'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import { MeetingQuestion } from '@/design/dialog/MeetingQuestion'
import { toast } from '@/design/overlay/feedback'
import type { SignalHandlers } from '@/live/signalling/signals'
import { serverTime } from '@/platform/time/serverTime'
import { DurationPickerDialog, LEAST_MINUTES } from '../../planning/pickers/DurationPickerDialog'
import { findRoomPage } from '../findRoomPage'
import type { MeetingRoomController } from '../MeetingRoomController'
import type { RoomPart } from '../RoomPart'
import { EndSheet } from './EndSheet'
import { TransferHostDialog } from './TransferHostDialog'

/**
 * Leaving the meeting, ending it for all, and extending it. A host who leaves first hands the meeting over to somebody
 * else.
 */
export class Leaving implements RoomPart {
  readonly handlers: SignalHandlers = {
    meetingEndingSoon: () => {
      if (this.room.state.isHost) void this.offerMoreTime()
    },
  }

  constructor(private readonly room: MeetingRoomController) {}

  /** Runs for the end button, and for the phone's back key on the meeting's page. */
  async askHowToLeave() {
    const { state } = this.room
    const way = await EndSheet.show({ mayEnd: state.isHostOrAdmin })
    if (way === 'minimize') this.minimizeMeeting()
    if (way === 'end') await this.confirmEnd()
    if (way === 'leave') await (state.isHostOrAdmin ? this.handOverAndLeave() : this.room.finish())
  }

  /** Closes the meeting's page. The meeting goes on in a small card. */
  minimizeMeeting() {
    findRoomPage()?.close()
  }

  /** Makes somebody else the host. The user stays in the meeting as a guest. */
  async transferHost(newHostId: string) {
    if (await this.handOver(newHostId)) toast('已转让主持人身份')
  }

  private async confirmEnd() {
    const isSure = await askToConfirm({
      title: '结束会议',
      message: '确定要结束会议吗？',
      confirmColor: '#ff5a5f',
      dismissible: false,
    })
    if (isSure) this.endMeeting()
  }

  /** Ends the meeting for all. If the server can't be reached, the meeting ends only on this phone. */
  private endMeeting() {
    void this.room.ask((signalling) => signalling.endMeeting())
    this.room.finish()
  }

  private async handOverAndLeave() {
    const { room } = this
    const { me, onlineUsers } = room.state
    const candidates = onlineUsers.filter((user) => user !== me)
    if (!candidates.length) {
      const hasBegun = serverTime.now >= (room.args.meetingStartTime ?? 0)
      return hasBegun ? this.endMeeting() : room.finish()
    }
    const newHostId = await TransferHostDialog.show(candidates)
    if (newHostId && (await this.handOver(newHostId))) room.finish()
  }

  /** Makes somebody else the host. Answers false if that fails, for example because they have left meanwhile. */
  private async handOver(newHostId: string): Promise<boolean> {
    const { room } = this
    const isThere = room.state.find(newHostId) !== undefined
    const isDone = isThere && (await room.ask((signalling) => signalling.transferHost(newHostId)))
    if (!isDone && !room.signal.aborted) toast('转让主持人失败，请重试')
    return isDone
  }

  private async offerMoreTime() {
    const { args, signal } = this.room
    const wantsMore = await askToConfirm({
      look: MeetingQuestion,
      title: '会议即将结束',
      message: ['您的会议还有', '10分钟', '结束会议，是否延长会议时间？'],
      confirmText: '确定',
      dismissible: false,
      signal,
    })
    const minutes = wantsMore && (await DurationPickerDialog.show(LEAST_MINUTES, signal))
    if (!minutes) return
    await Apis.meetingExtendDuration({ roomId: args.roomId, extendMinutes: minutes }, { quiet: true }).catch(
      tellFailure('延长会议时间失败'),
    )
    toast(`会议时间已延长 ${minutes} 分钟`)
  }
}
