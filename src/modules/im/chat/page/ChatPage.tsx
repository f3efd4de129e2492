import { Gem, Megaphone } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import * as z from 'zod/mini'
import { definePage, nav, OpenPage } from '@/platform/navigation'
import { find, lazyPut, put, useController } from '@/platform/registry'
import { ChatController } from '../ChatController'
import { ChatComposer } from '../input/ChatComposer'
import { PinnedPopups } from '../pinned/PinnedPopups'
import { ChatNotificationView } from '../rows/hints/ChatNotificationView'
import { SelectionBar } from '../selection/SelectionBar'
import { ChatHeader } from './ChatHeader'
import { ChatListView } from './ChatListView'
import styles from './ChatPage.module.css'

function ChatPage() {
  const chat = useController(ChatController)
  return (
    // What is written here is kept as a draft.
    <div className={styles.page} data-kept>
      <ChatHeader chat={chat} />
      <Banners chat={chat} />
      <ChatListView chat={chat} />
      <Bottom chat={chat} />
    </div>
  )
}

const Bottom = observer(function Bottom({ chat }: { chat: ChatController }) {
  return chat.selection.isOn ? <SelectionBar chat={chat} /> : <ChatComposer chat={chat} />
})

const Banners = observer(function Banners({ chat }: { chat: ChatController }) {
  const { featured, groupController, conversationInfo } = chat
  // The banners open pages that are only for members.
  if (groupController.isInvalidGroup) return null
  const notification = groupController.groupInfo?.notification
  const { groupID } = conversationInfo
  return (
    <>
      {notification && (
        <ChatNotificationView
          icon={Megaphone}
          text={notification}
          onPress={() => void nav.to('/group_ac', { groupID })}
        />
      )}
      {featured.firstFeaturedText && (
        <ChatNotificationView
          icon={Gem}
          text={featured.firstFeaturedText}
          onPress={() => void featured.showFeatured()}
        />
      )}
    </>
  )
})

const HitShown = z.object({ isHitShown: z.boolean() })

export default definePage<'/chat'>({
  bind({ conversationInfo, searchMessage }) {
    const page = find(OpenPage)
    lazyPut(ChatController, () => {
      const chat = new ChatController(conversationInfo, searchMessage)
      // After a reload the chat opens at its newest messages, not at the message for which it was opened first.
      page.keep(chat.messageController, HitShown)
      return chat
    })
    put(PinnedPopups, new PinnedPopups())
  },
  view: ChatPage,
})
