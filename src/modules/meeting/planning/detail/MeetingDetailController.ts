import { observable, reaction } from 'mobx'
import { Apis } from '@/api/Apis'
import { MeetingStatus } from '@/api/records/meeting/NewMeeting'
import { tellFailure } from '@/core/failures/tellFailure'
import { LoginSession } from '@/core/session/LoginSession'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import { MessagingQuestion } from '@/design/dialog/MessagingQuestion'
import { toast } from '@/design/overlay/feedback'
import { Loaded } from '@/design/refresh/Loaded'
import { MeetingLog } from '@/live/log/MeetingLog'
import { clipboard } from '@/platform/clipboard'
import { phoneLine } from '@/platform/lifecycle/phoneLine'
import { eachView, nav, OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { pause } from '@/platform/time/pause'
import { serverTime } from '@/platform/time/serverTime'
import { InputDialog } from '../../dialogs/InputDialog'
import { MeetingSummaryDialog } from '../../dialogs/MeetingSummaryDialog'
import { leftOf } from '../../records/leftOf'
import { RunningMeeting } from '../../room/RunningMeeting'
import { type EndedMeeting, MeetingEndedSheet } from '../../share/MeetingEndedSheet'
import { ShareToSheet } from '../../share/ShareToSheet'
import { sendMeetingShare } from '../../share/sendMeetingShare'

/** How long the AI needs for a summary. */
const SUMMARY_MS = 10_000

const log = MeetingLog.from('MeetingDetail')

/**
 * The page of one meeting. Before and during the meeting the user enters it here, afterwards the page shows its
 * recording and summary.
 */
export class MeetingDetailController {
  @observable accessor isRegeneratingSummary = false
  @observable accessor isJoining = false

  private readonly page = find(OpenPage)
  private readonly session = find(LoginSession)

  readonly record = new Loaded(
    (options) => Apis.meetingInfo({ id: this.meetingId }, options),
    this.page.signal,
  )
  readonly recording = leftOf(this, Apis.meetingRecordDetail, this.page.signal)
  readonly summary = leftOf(this, Apis.meetingSummary, this.page.signal)

  /** `isInvited`: the user came through an invitation. */
  constructor(
    readonly meetingId: string,
    private readonly isInvited = false,
  ) {}

  onInit() {
    const { signal } = this.page
    // The meeting may have been changed, entered or ended on another page. It can also end while it is minimised, or be
    // entered again after a reload.
    eachView(this.page, () => this.refresh())
    reaction(
      () => this.running.room?.state.joinedAt,
      () => nav.topPage === this.page && this.refresh(),
      { signal },
    )
    reaction(
      () => this.record.value,
      () => {
        if (this.isEnded) this.loadRemains()
        // The user is likely to enter the meeting next.
        else void nav.preload('/meeting/room')
      },
      { signal },
    )
  }

  /** The meeting; null until it is loaded. */
  get meeting() {
    return this.record.value
  }

  get isCreator() {
    return this.meeting?.creatorId === this.userId
  }

  get isEnded() {
    return this.meeting?.meetingStatus === MeetingStatus.ended
  }

  /** Loads the meeting again. Answers whether it came. */
  async refresh(): Promise<boolean> {
    // If the meeting has just ended, the user is asked whether to share it. This is the only moment for that, so the
    // information is taken even if the dialog doesn't open.
    const ended = this.running.takeEndedInfo(this.meetingId)
    const hasCome = await this.record.reload()
    if (ended && this.isEnded && nav.topPage === this.page) void this.offerToShare(ended)
    return hasCome
  }

  /** Enters the meeting. If another one is running on this phone, that one opens. */
  async joinMeeting() {
    const { room } = this.running
    if (room) return nav.to('/meeting/room', room.args)
    if (this.isJoining) return
    this.isJoining = true
    try {
      // The meeting may have changed since the page was loaded.
      if (!(await this.record.reload())) return
      const mayEnter = await this.mayEnter()
      const { meetingStatus, creatorId } = this.meeting!
      log(`joinMeeting - status=${meetingStatus}, creatorId=${creatorId}, mayEnter=${mayEnter}`)
      if (mayEnter) this.enter()
    } finally {
      this.isJoining = false
    }
  }

  async editMeeting() {
    await nav.to('/meeting/edit', { meetingId: this.meetingId })
  }

  async cancelMeeting() {
    const message = '您是会议的创建者，取消后其他成员将无法入会。'
    if (!(await askToConfirm({ look: MessagingQuestion, message }))) return
    await Apis.meetingUpdateStatus({ id: this.meetingId, status: MeetingStatus.cancelled })
    await this.record.reload()
  }

  async copyMeetingId() {
    await clipboard.write(this.meeting!.roomId)
    toast('会议号已复制')
  }

  showSummaryDialog() {
    const summary = this.summary.value?.found
    if (!summary) return
    void MeetingSummaryDialog.show(
      summary,
      this.isCreator ? { onRegenerate: () => this.regenerateSummary() } : {},
    )
  }

  async regenerateSummary() {
    if (this.isRegeneratingSummary) return
    this.isRegeneratingSummary = true
    try {
      const { meetingId, userId } = this
      await Apis.meetingSummaryRegenerate({ meetingId, userId }, { quiet: true }).catch(
        tellFailure('重新生成失败'),
      )
      toast('AI总结生成中，请稍后刷新查看')
      await pause(SUMMARY_MS)
      await this.summary.renew()
    } finally {
      this.isRegeneratingSummary = false
    }
  }

  private get running() {
    return find(RunningMeeting)
  }

  private get userId() {
    return this.session.userInfo?.id ?? ''
  }

  private loadRemains() {
    void this.recording.renew()
    void this.summary.renew()
  }

  private async mayEnter(): Promise<boolean> {
    const { endTime, meetingStatus, requirePassword } = this.meeting!
    const isOver = meetingStatus === MeetingStatus.ended || meetingStatus === MeetingStatus.cancelled
    if (isOver || endTime < serverTime.now) {
      toast('会议已结束，无法进入')
      return false
    }
    // Invited users get in without the password.
    if (!requirePassword || (await this.isAdmitted())) return true
    if (this.page.isClosed) return false
    const password = await InputDialog.show({ title: '会议密码', hint: '请输入会议密码' })
    if (password === undefined) return false
    const isRight = await this.isAdmitted(password.trim())
    if (!isRight) toast('会议密码错误')
    return isRight
  }

  /** Some servers tell the phone the password and leave the check to it. The others check it themselves. */
  private async isAdmitted(password = ''): Promise<boolean> {
    const { password: told, participants } = this.meeting!
    if (!told) return Apis.meetingAdmit({ id: this.meetingId, password })
    const isKnown =
      this.isInvited || this.isCreator || participants.some(({ userId }) => userId === this.userId)
    return isKnown || password === told
  }

  private enter() {
    const { userInfo } = this.session
    // The phone may have rung while the server was asked. Entering would end that call.
    if (this.page.isClosed || !userInfo || phoneLine.busy) return
    const { roomId, meetingName, creatorId, startTime, meetingStatus } = this.meeting!
    const { meetingId } = this
    if (meetingStatus === MeetingStatus.notStarted) {
      // The user enters without waiting for the answer.
      Apis.meetingUpdateStatus({ id: meetingId, status: MeetingStatus.running }, { quiet: true }).catch(
        (error) => console.warn('Starting a meeting:', error),
      )
    }
    void nav.to('/meeting/room', {
      roomId,
      roomTitle: meetingName,
      userId: userInfo.id,
      userName: userInfo.nickName,
      avatarUrl: userInfo.avatarUrl,
      creatorId,
      meetingId,
      meetingStartTime: startTime,
    })
  }

  private async offerToShare(ended: EndedMeeting) {
    // The server is still making the recording and the summary.
    void pause(SUMMARY_MS).then(() => this.loadRemains())
    if (await MeetingEndedSheet.show(ended)) await this.shareMeeting()
  }

  private async shareMeeting() {
    const choice = await ShareToSheet.show()
    const chosen =
      choice === 'forward' ? await nav.to('/chat/forward_select', {}) : choice && { checkedList: [choice] }
    if (!chosen?.checkedList.length) return
    const share = { ...this.meeting!, meetingId: this.meetingId }
    const results = await sendMeetingShare(share, chosen, 'meeting')
    toast(results.every(Boolean) ? '已分享' : '分享失败')
  }
}
