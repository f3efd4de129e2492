import { FriendListLogic } from '@/modules/im/contacts/friend_list/FriendListLogic'
import { GroupListLogic } from '@/modules/im/groups/group_list/GroupListLogic'
import { ChatTargetsFrame } from '@/modules/im/targets/ChatTargetsFrame'
import { DoneLabel } from '@/modules/im/targets/DoneLabel'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { SelectParticipantsLogic } from './SelectParticipantsLogic'

function SelectParticipantsPage() {
  const logic = useController(SelectParticipantsLogic)
  return (
    <ChatTargetsFrame
      title="选择参会人"
      targets={logic}
      isMultiSelect
      onTap={(target) => logic.toggleSelected(target)}
      action={
        <DoneLabel
          targets={logic}
          background="var(--im-primary)"
          text="完成"
          onPress={() => logic.confirmSelection()}
        />
      }
    />
  )
}

export default definePage<'/meeting/select_participants'>({
  bind: (ids) => {
    lazyPut(FriendListLogic)
    lazyPut(GroupListLogic)
    lazyPut(SelectParticipantsLogic, () => new SelectParticipantsLogic(ids))
  },
  view: SelectParticipantsPage,
})
