/*
 * Shows friends and groups with several choices allowed, and closes with the chosen ones as
 * participants. The view keeps nothing itself: the frame, the taps and the button all work on one
 * controller, which holds the marks and builds the result.
 */
import { ChatTargetsFrame } from '@/modules/im/choosing/targets/ChatTargetsFrame'
import { DoneLabel } from '@/modules/im/choosing/targets/DoneLabel'
import { GroupListController } from '@/modules/im/records/groups/GroupListController'
import { FriendListController } from '@/modules/im/records/people/FriendListController'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { SelectParticipantsController } from './SelectParticipantsController'

function SelectParticipantsPage() {
  const controller = useController(SelectParticipantsController)
  return (
    <ChatTargetsFrame
      title="选择参会人"
      targets={controller}
      isMultiSelect
      onTap={(target) => controller.toggleSelected(target)}
      action={
        <DoneLabel
          targets={controller}
          background="var(--im-primary)"
          text="完成"
          onPress={() => controller.confirmSelection()}
        />
      }
    />
  )
}

/**
 * The page is opened with the ids chosen so far, and the controller marks them as it is made. The
 * two list controllers are registered along with it.
 */
export default definePage<'/meeting/select_participants'>({
  bind: (ids) => {
    lazyPut(FriendListController)
    lazyPut(GroupListController)
    lazyPut(SelectParticipantsController, () => new SelectParticipantsController(ids))
  },
  view: SelectParticipantsPage,
})
