import { observer } from 'mobx-react-lite'
import { LoadedView } from '@/core/views/LoadedView'
import { Skeleton } from '@/design/state/Skeleton'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { MeetingFormCards } from '../form/MeetingFormCards'
import { MeetingFormFrame } from '../form/MeetingFormFrame'
import { EditMeetingController } from './EditMeetingController'

const EditMeetingPage = observer(function EditMeetingPage() {
  const controller = useController(EditMeetingController)
  const { form, record } = controller
  return (
    <MeetingFormFrame
      title="修改会议"
      form={record.failure ? null : form}
      doneText="保存"
      onDone={() => controller.updateMeeting()}
    >
      <LoadedView of={record} waiting={<Skeleton height={132} radius={12} />}>
        {() => <MeetingFormCards form={form} peopleTitle="参会人" muteDialog="dialog" />}
      </LoadedView>
    </MeetingFormFrame>
  )
})

export default definePage<'/meeting/edit'>({
  bind: ({ meetingId }) => lazyPut(EditMeetingController, () => new EditMeetingController(meetingId)),
  view: EditMeetingPage,
})
