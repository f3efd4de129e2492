/*
 * Shows the settings of a chat with one person: their profile, a button that starts a group with
 * them, deleting the messages and searching them. The actions run in the controller, except the
 * search, which only opens another page with the same conversation.
 */
import { Plus } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { AvatarView } from '@/design/avatar/AvatarView'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import { ProfileRow } from '@/modules/im/views/ProfileRow'
import { definePage, nav } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { ChatSetupController } from './ChatSetupController'
import styles from './ChatSetupPage.module.css'

const ChatSetupPage = observer(function ChatSetupPage() {
  const setup = useController(ChatSetupController)
  // Read inside the observer at each render, because the controller replaces the whole info object
  // when the friend's name or picture changes. A copy kept from the first render would go stale.
  const { conversationInfo } = setup
  const { faceURL, showName } = conversationInfo
  return (
    <PageFrame title="" background="var(--im-page)" padding={0}>
      <section className={styles.people}>
        <button type="button" onClick={() => setup.viewUserInfo()}>
          <AvatarView url={faceURL} nickname={showName} />
          <span>{showName}</span>
        </button>
        <button type="button" aria-label="发起群聊" onClick={() => setup.createGroup()}>
          <span className={styles.add}>
            <Icon of={Plus} size={20} weight={1.5} />
          </span>
        </button>
      </section>
      <section className={styles.rows}>
        <ProfileRow label="删除聊天记录" onPress={() => setup.clearChatMessages()} />
        <ProfileRow label="查找聊天内容" onPress={() => nav.to('/chat/history', { conversationInfo })} />
      </section>
    </PageFrame>
  )
})

/**
 * The route's arguments carry the conversation, and the controller resolves it to the shared
 * record in its constructor.
 */
export default definePage<'/chat_setup'>({
  bind: (args) => lazyPut(ChatSetupController, () => new ChatSetupController(args)),
  view: ChatSetupPage,
})
