import { MessageCircle } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { GroupListController } from '@/modules/im/records/groups/GroupListController'
import { FriendListController } from '@/modules/im/records/people/FriendListController'
import { ContactRow } from '@/modules/im/views/ContactRow'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { ChatTargetsFrame } from '../targets/ChatTargetsFrame'
import { DoneLabel } from '../targets/DoneLabel'
import { ChatForwardController } from './ChatForwardController'
import styles from './ChatForwardPage.module.css'

const ChatForwardPage = observer(function ChatForwardPage() {
  const controller = useController(ChatForwardController)
  return (
    <ChatTargetsFrame
      title={controller.title}
      targets={controller}
      isMultiSelect={controller.isMultiSelect}
      onTap={(target) => controller.onTap(target)}
      action={<Action controller={controller} />}
    >
      {controller.canShareToWeChat && (
        <ContactRow
          person={{ userID: '', nickname: '微信', faceURL: '' }}
          sign={{ icon: MessageCircle, colour: '#07c160' }}
          leading={controller.isMultiSelect && <span className={styles.noMark} />}
          onPress={() => controller.shareToWeChat()}
        />
      )}
    </ChatTargetsFrame>
  )
})

const Action = observer(function Action({ controller }: { controller: ChatForwardController }) {
  if (!controller.allowMulti) return null
  if (!controller.isMultiSelect)
    return (
      <button
        type="button"
        className={styles.many}
        onClick={() => {
          controller.isMultiSelect = true
        }}
      >
        多选
      </button>
    )
  return (
    <DoneLabel
      targets={controller}
      background="var(--color-brand)"
      text="下一步"
      onPress={() => void controller.confirm()}
    />
  )
})

export default definePage<'/chat/forward_select'>({
  bind: (args) => {
    lazyPut(FriendListController)
    lazyPut(GroupListController)
    lazyPut(ChatForwardController, () => new ChatForwardController(args))
  },
  view: ChatForwardPage,
})
