import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { MeetingFormCards } from '../form/MeetingFormCards'
import { MeetingFormFrame } from '../form/MeetingFormFrame'
import { CreateMeetingController } from './CreateMeetingController'

function CreateMeetingPage() {
  const controller = useController(CreateMeetingController)
  const { form } = controller
  return (
    <MeetingFormFrame title="创建会议" form={form} doneText="完成" onDone={() => controller.createMeeting()}>
      <MeetingFormCards form={form} peopleTitle="选择参会人" muteDialog="sheet" />
    </MeetingFormFrame>
  )
}

export default definePage<'/meeting/create'>({
  bind: (chat) => lazyPut(CreateMeetingController, () => new CreateMeetingController(chat ?? undefined)),
  view: CreateMeetingPage,
})
