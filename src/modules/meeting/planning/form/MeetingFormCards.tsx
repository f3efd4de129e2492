import { observer } from 'mobx-react-lite'
import { headCount } from '@/api/records/meeting/NewMeeting'
import { Card } from '@/design/form/Card'
import { FormRow } from '@/design/form/FormRow'
import { Switch } from '@/design/form/Switch'
import { Divider } from '@/design/text/Divider'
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
      <Card>
        <FormRow
          title="会议名称"
          value={form.meetingName || '点击输入会议名称'}
          arrow
          onPress={() => form.showEditMeetingNameDialog()}
        />
        {form.meetingNameError && <p className={styles.error}>{form.meetingNameError}</p>}
        <Divider height={30} />
        <FormRow
          title="开始时间"
          value={form.formattedStartTime}
          arrow
          onPress={() => form.showStartTimePicker()}
        />
        <Divider height={30} />
        <FormRow title="持续时长" value={form.durationText} arrow onPress={() => form.showDurationPicker()} />
      </Card>
      <Card>
        <FormRow
          title={peopleTitle}
          value={`${headCount(form.participants)}人`}
          arrow
          onPress={() => form.showSelectParticipants()}
        />
        <ParticipantFaces people={form.participants} onPress={() => form.showSelectParticipants()} />
      </Card>
      {form.showMoreOptions && (
        <Card>
          <FormRow
            title="入会密码"
            value={form.requirePassword ? form.password : '未启用'}
            trailing={
              <Switch
                label="入会密码"
                on={form.requirePassword}
                onChange={(on) => {
                  form.requirePassword = on
                }}
              />
            }
          />
          {form.passwordError && <p className={styles.error}>{form.passwordError}</p>}
          <Divider height={30} />
          <FormRow
            title="成员入会静音"
            value={form.muteOnEntryText}
            arrow
            onPress={() => form.showMuteOnEntryDialog(muteDialog)}
          />
          <Divider height={30} />
          <FormRow
            title="禁止互相添加联系人"
            value={form.allowAddParticipants ? '允许' : '禁止'}
            trailing={
              <Switch
                label="禁止互相添加联系人"
                on={!form.allowAddParticipants}
                onChange={(on) => {
                  form.allowAddParticipants = !on
                }}
              />
            }
          />
        </Card>
      )}
    </>
  )
})
