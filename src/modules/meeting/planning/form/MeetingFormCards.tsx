import { observer } from 'mobx-react-lite'
import { headCount } from '@/api/records/meeting/NewMeeting'
import { XFormBanner } from '@/x_app_design/form/XFormBanner'
import { XFormColumn } from '@/x_app_design/form/XFormColumn'
import { XGradientSwitch } from '@/x_app_design/form/XGradientSwitch'
import { XDivider } from '@/x_app_design/text/XDivider'
import { ParticipantFaces } from '../../participants/ParticipantFaces'
import type { MeetingForm } from './MeetingForm'
import styles from './MeetingFormCards.module.css'

interface Props {
  form: MeetingForm
  peopleTitle: string
  muteDialog: 'sheet' | 'dialog'
}

export const MeetingFormCards = observer(function MeetingFormCards({ form, peopleTitle, muteDialog }: Props) {
  return (
    <>
      <XFormColumn>
        <XFormBanner
          title="会议名称"
          value={form.meetingName || '点击输入会议名称'}
          arrow
          onPress={() => form.showEditMeetingNameDialog()}
        />
        {form.meetingNameError && <p className={styles.error}>{form.meetingNameError}</p>}
        <XDivider height={30} />
        <XFormBanner
          title="开始时间"
          value={form.formattedStartTime}
          arrow
          onPress={() => form.showStartTimePicker()}
        />
        <XDivider height={30} />
        <XFormBanner
          title="持续时长"
          value={form.durationText}
          arrow
          onPress={() => form.showDurationPicker()}
        />
      </XFormColumn>
      <XFormColumn>
        <XFormBanner
          title={peopleTitle}
          value={`${headCount(form.participants)}人`}
          arrow
          onPress={() => form.showSelectParticipants()}
        />
        <ParticipantFaces people={form.participants} onPress={() => form.showSelectParticipants()} />
      </XFormColumn>
      {form.showMoreOptions && (
        <XFormColumn>
          <XFormBanner
            title="入会密码"
            value={form.requirePassword ? form.password : '未启用'}
            trailing={
              <XGradientSwitch
                label="入会密码"
                on={form.requirePassword}
                onChange={(on) => {
                  form.requirePassword = on
                }}
              />
            }
          />
          {form.passwordError && <p className={styles.error}>{form.passwordError}</p>}
          <XDivider height={30} />
          <XFormBanner
            title="成员入会静音"
            value={form.muteOnEntryText}
            arrow
            onPress={() => form.showMuteOnEntryDialog(muteDialog)}
          />
          <XDivider height={30} />
          <XFormBanner
            title="禁止互相添加联系人"
            value={form.allowAddParticipants ? '允许' : '禁止'}
            trailing={
              <XGradientSwitch
                label="禁止互相添加联系人"
                on={!form.allowAddParticipants}
                onChange={(on) => {
                  form.allowAddParticipants = !on
                }}
              />
            }
          />
        </XFormColumn>
      )}
    </>
  )
})
