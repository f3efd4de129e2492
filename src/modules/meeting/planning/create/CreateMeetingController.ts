import { Apis } from '@/api/Apis'
import { endTimeOf, newPlan, type ParticipantInfo } from '@/api/records/meeting/NewMeeting'
import { tellFailure } from '@/core/failures/tellFailure'
import { LoginSession } from '@/core/session/LoginSession'
import { nav, OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { pause } from '@/platform/time/pause'
import { serverTime } from '@/platform/time/serverTime'
import { inviteToMeeting } from '../../share/inviteToMeeting'
import { MeetingForm } from '../form/MeetingForm'

/**
 * How long the page waits for the invitations. On a bad network the rest is sent while the user is on the meeting's
 * page already.
 */
const PATIENCE_MS = 5000

/** The chat in which the user plans the meeting. */
export interface CreateMeetingArgs {
  targetName: string
  /** The person or group of the chat, who is invited first. */
  participant: ParticipantInfo
}

/** The form for a new meeting. */
export class CreateMeetingController {
  readonly form = new MeetingForm()
  private readonly page = find(OpenPage)
  /** The meeting's number, and what was chosen for it: another tap means the same meeting until something is changed. */
  private room = { id: '', chosen: '' }

  constructor(private readonly chat?: CreateMeetingArgs) {}

  onInit() {
    const { form, chat } = this
    if (form.keepOn(this.page)) return
    form.meetingName = `${chat?.targetName || this.creator.creatorName}的会议`
    if (chat) form.participants = [chat.participant]
  }

  async createMeeting() {
    if (this.form.validate()) await this.page.occupy(() => this.create())
  }

  private async create() {
    const { form } = this
    // The user may have left the form open for hours. A meeting that would be over already starts now.
    if (endTimeOf(form.startTime, form.duration) <= serverTime.now) form.startTime = serverTime.now
    const { chosen } = form
    const text = JSON.stringify(chosen)
    if (text !== this.room.chosen) this.room = { id: newRoomId(), chosen: text }
    const plan = newPlan({
      ...chosen,
      ...this.creator,
      roomId: this.room.id,
      subject: `${chosen.meetingName} (时长: ${chosen.duration}分钟)`,
    })
    const { id } = await Apis.meetingAdd(plan, { quiet: true, form: this }).catch(tellFailure('创建会议失败'))
    if (this.page.isClosed) return
    await Promise.race([inviteToMeeting({ ...plan, id }, plan.participants), pause(PATIENCE_MS)])
    nav.off(this.page, '/meeting/detail', { meetingId: id })
  }

  private get creator() {
    const { id, nickName, avatarUrl } = find(LoginSession).userInfo!
    return { creatorId: id, creatorName: nickName, creatorAvatar: avatarUrl }
  }
}

/** The characters of meeting numbers. Those that look alike are missing: I and 1, O and 0. */
const LETTERS = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789'

const newRoomId = () =>
  Array.from(crypto.getRandomValues(new Uint8Array(9)), (byte) => LETTERS[byte % LETTERS.length]).join('')
