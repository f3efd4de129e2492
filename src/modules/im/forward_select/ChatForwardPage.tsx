/*
 * Lets the user pick the chats that something is forwarded to. The state lives in
 * ChatForwardLogic: the page hands it each tap on a target or on the WeChat row, and redraws when
 * its observable values change. The action beside the title depends on the mode: a button that
 * switches to choosing several, or a label that confirms the choice.
 */
import { MessageCircle } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { FriendListLogic } from '../contacts/friend_list/FriendListLogic'
import { ContactRow } from '../contacts/views/ContactRow'
import { GroupListLogic } from '../groups/group_list/GroupListLogic'
import { ChatTargetsFrame } from '../targets/ChatTargetsFrame'
import { DoneLabel } from '../targets/DoneLabel'
import { ChatForwardLogic } from './ChatForwardLogic'
import styles from './ChatForwardPage.module.css'

const ChatForwardPage = observer(function ChatForwardPage() {
  const logic = useController(ChatForwardLogic)
  return (
    <ChatTargetsFrame
      title={logic.title}
      targets={logic}
      isMultiSelect={logic.isMultiSelect}
      onTap={(target) => logic.onTap(target)}
      action={<Action logic={logic} />}
    >
      {logic.canShareToWeChat && (
        <ContactRow
          person={{ userID: '', nickname: '微信', faceURL: '' }}
          sign={{ icon: MessageCircle, colour: '#07c160' }}
          leading={logic.isMultiSelect && <span className={styles.noMark} />}
          onPress={() => logic.shareToWeChat()}
        />
      )}
    </ChatTargetsFrame>
  )
})

/**
 * allowMulti is asked first: without it neither button shows, whatever isMultiSelect says.
 */
const Action = observer(function Action({ logic }: { logic: ChatForwardLogic }) {
  if (!logic.allowMulti) return null
  if (!logic.isMultiSelect)
    return (
      <button
        type="button"
        className={styles.many}
        onClick={() => {
          // One write changes two places: this button gives way to the DoneLabel, and the WeChat
          // row, if shown, gets a leading span.
          logic.isMultiSelect = true
        }}
      >
        多选
      </button>
    )
  return (
    <DoneLabel
      targets={logic}
      background="var(--color-brand)"
      text="下一步"
      onPress={() => void logic.confirm()}
    />
  )
})

/**
 * The logic is built from the route's arguments, so it has to be registered here, before the view
 * looks it up.
 */
export default definePage<'/chat/forward_select'>({
  bind: (args) => {
    lazyPut(FriendListLogic)
    lazyPut(GroupListLogic)
    lazyPut(ChatForwardLogic, () => new ChatForwardLogic(args))
  },
  view: ChatForwardPage,
})
