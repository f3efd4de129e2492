import { Apis } from '@/api/Apis'
import { endTimeOf, MeetingPlan, MuteOnEntryMode, type NewMeeting } from '@/api/records/meeting/NewMeeting'
import { tellFailure } from '@/core/failures/tellFailure'
import { toast } from '@/design/overlay/feedback'
import { Loaded } from '@/design/refresh/Loaded'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { MeetingForm } from '../form/MeetingForm'

/** The form for changing a planned meeting. People who are added here get no invitation. */
export class EditMeetingController {
  readonly form = new MeetingForm()
  private readonly page = find(OpenPage)
  readonly record = new Loaded(async (options) => {
    const meeting = await Apis.meetingInfo({ id: this.meetingId }, options)
    this.fill(meeting)
    return meeting
  }, this.page.signal)

  constructor(private readonly meetingId: string) {}

  onInit() {
    void this.record.reload()
  }

  async updateMeeting() {
    const meeting = this.record.value
    if (!meeting || !this.form.validate()) return
    const { chosen } = this.form
    const endTime = endTimeOf(chosen.startTime, chosen.duration)
    const plan = MeetingPlan.parse({ ...meeting, ...chosen, endTime })
    await this.page.occupy(async () => {
      await Apis.meetingUpdate(plan, { quiet: true }).catch(tellFailure('更新会议失败'))
      toast('会议已更新')
      this.page.close()
    })
  }

  private fill(meeting: NewMeeting) {
    const { meetingName, startTime, duration, requirePassword, allowAddParticipants, participants } = meeting
    const isKnown = Object.values<number>(MuteOnEntryMode).includes(meeting.muteOnEntryMode)
    const muteOnEntryMode = isKnown ? meeting.muteOnEntryMode : MuteOnEntryMode.disabled
    Object.assign(this.form, {
      meetingName,
      startTime,
      duration,
      requirePassword,
      password: meeting.password ?? this.form.password,
      muteOnEntryMode,
      allowAddParticipants,
      participants,
      showMoreOptions:
        requirePassword || meeting.muteOnEntryMode !== MuteOnEntryMode.disabled || !allowAddParticipants,
    })
    // If the page was reloaded, the user's unsaved changes replace what the server has sent.
    this.form.keepOn(this.page)
  }
}
