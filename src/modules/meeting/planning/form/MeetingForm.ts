import { observable, observableRef } from 'mobx'
import * as z from 'zod/mini'
import { MuteOnEntryMode, ParticipantInfo } from '@/api/records/meeting/NewMeeting'
import { toast } from '@/design/overlay/feedback'
import { imEngine } from '@/platform/im_engine'
import { nav, type OpenPage } from '@/platform/navigation'
import { formatTime } from '@/platform/time/formatTime'
import { serverTime } from '@/platform/time/serverTime'
import { InputDialog } from '../../dialogs/InputDialog'
import { durationText } from '../../lengthTexts'
import { DurationPickerDialog, LEAST_MINUTES } from '../pickers/DurationPickerDialog'
import { MuteOnEntryDialog } from '../pickers/MuteOnEntryDialog'
import { StartTimePickerDialog } from '../pickers/StartTimePickerDialog'

const MAX_NAME_LENGTH = 50

/**
 * The fields that survive a reload. The password isn't among them, because they are stored in plain text in the
 * browser's history.
 */
const Kept = z.object({
  meetingName: z.string(),
  startTime: z.number(),
  duration: z.number(),
  requirePassword: z.boolean(),
  muteOnEntryMode: z.number(),
  allowAddParticipants: z.boolean(),
  participants: z.array(ParticipantInfo),
  showMoreOptions: z.boolean(),
})

const MUTE_TEXTS: Record<number, string> = {
  [MuteOnEntryMode.disabled]: '关闭',
  [MuteOnEntryMode.enabled]: '开启',
  [MuteOnEntryMode.autoWhenLarge]: '超过6人自动开启',
}

/** The user's choices for a new meeting, or for changing a planned one. */
export class MeetingForm {
  @observable accessor meetingName = ''
  @observable accessor startTime = serverTime.now
  /** The length in minutes; 0 means that the meeting has no planned end. */
  @observable accessor duration = LEAST_MINUTES
  @observable accessor requirePassword = false
  @observable accessor password = newPassword()
  @observable accessor muteOnEntryMode: number = MuteOnEntryMode.disabled
  @observable accessor allowAddParticipants = true
  @observableRef accessor participants: ParticipantInfo[] = []
  @observable accessor showMoreOptions = false

  /** True after a check has failed. From then on each mistake shows beside its row until it is corrected. */
  @observable accessor wasRefused = false

  /** Keeps the form over a reload. Answers whether there was something to restore. */
  keepOn(page: OpenPage): boolean {
    return page.keep(this, Kept)
  }

  get durationText() {
    return durationText(this.duration)
  }

  get formattedStartTime() {
    return formatTime(this.startTime, 'MM月dd日 HH:mm')
  }

  get muteOnEntryText() {
    return MUTE_TEXTS[this.muteOnEntryMode] ?? '关闭'
  }

  /** The choices in the form that the server and the invited people get. */
  get chosen() {
    const { startTime, duration, requirePassword, muteOnEntryMode, allowAddParticipants, participants } = this
    return {
      meetingName: this.meetingName.trim(),
      startTime,
      duration,
      requirePassword,
      password: requirePassword ? this.password.trim() : null,
      muteOnEntryMode,
      allowAddParticipants,
      participants,
    }
  }

  get meetingNameError() {
    return this.wasRefused ? nameProblem(this.chosen) : ''
  }

  get passwordError() {
    return this.wasRefused ? passwordProblem(this.chosen) : ''
  }

  /** Takes over each change while the user types, so the new name stays even if the dialog is cancelled. */
  async showEditMeetingNameDialog() {
    const name = await InputDialog.show({
      title: '编辑会议名称',
      hint: '请输入会议名称',
      value: this.meetingName,
      maxCharacters: MAX_NAME_LENGTH,
      onChange: (name) => {
        this.meetingName = name
      },
    })
    if (name !== undefined) this.meetingName = name.trim()
  }

  async showStartTimePicker() {
    this.startTime = (await StartTimePickerDialog.show(this.startTime)) ?? this.startTime
  }

  async showDurationPicker() {
    this.duration = (await DurationPickerDialog.show(this.duration)) ?? this.duration
  }

  async showMuteOnEntryDialog(kind: 'sheet' | 'dialog') {
    this.muteOnEntryMode = (await MuteOnEntryDialog.show(this.muteOnEntryMode, kind)) ?? this.muteOnEntryMode
  }

  async showSelectParticipants() {
    const former = this.participants
    const ids = former.map(({ userId }) => userId)
    const chosen = await nav.to('/meeting/select_participants', ids)
    if (!chosen?.length) return
    this.participants = [...(await strangersAmong(former)), ...chosen]
  }

  /** Checks the form and tells the user the first mistake. Answers whether there is none. */
  validate(): boolean {
    const { chosen, duration } = this
    const isTooShort = duration > 0 && duration < LEAST_MINUTES
    const problem =
      nameProblem(chosen) || passwordProblem(chosen) || (isTooShort ? '会议时长不能少于30分钟' : '')
    this.wasRefused = problem !== ''
    if (problem) toast(problem)
    return !problem
  }
}

type Chosen = MeetingForm['chosen']

function nameProblem({ meetingName }: Chosen): string {
  if (!meetingName) return '请输入会议名称'
  return [...meetingName].length > MAX_NAME_LENGTH ? '会议名称不能超过50个字符' : ''
}

function passwordProblem({ password }: Chosen): string {
  if (password === null) return ''
  if (!password) return '请输入会议密码'
  return password.length < 4 || password.length > 8 ? '密码长度为4-8位' : ''
}

/** A random password. It mustn't follow from the time, since others know when the meeting was planned. */
const newPassword = () => String(crypto.getRandomValues(new Uint32Array(1))[0]! % 10_000).padStart(4, '0')

/**
 * The participants who are neither friends nor the user's groups. The picker can't show them, so they weren't removed
 * there either and have to stay.
 */
async function strangersAmong(participants: ParticipantInfo[]): Promise<ParticipantInfo[]> {
  const idsOf = (isGroup: boolean) =>
    participants.filter((one) => one.isGroup === isGroup).map(({ userId }) => userId)
  const [friends, groups] = await Promise.all([
    imEngine.getFriendsInfo({ userIDList: idsOf(false), filterBlack: true }),
    imEngine.getJoinedGroups(),
  ])
  const known = new Set([...friends.map(({ userID }) => userID), ...groups.map(({ groupID }) => groupID)])
  return participants.filter(({ userId }) => !known.has(userId))
}
