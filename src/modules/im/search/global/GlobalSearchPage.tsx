import { observer } from 'mobx-react-lite'
import { PageFrame } from '@/design/page/PageFrame'
import { Pager } from '@/design/pager/Pager'
import { LongList } from '@/design/refresh/LongList'
import type { PagedList } from '@/design/refresh/PagedList'
import { RefreshView } from '@/design/refresh/RefreshView'
import { imTexts } from '@/design/strings/imTexts'
import { Highlighted } from '@/design/text/Highlighted'
import { DotTabs } from '@/modules/im/views/DotTabs'
import { NotHereYet } from '@/modules/im/views/NotHereYet'
import type { FriendInfo } from '@/platform/im_engine/records'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { HitRow } from '../views/HitRow'
import { NoHits } from '../views/NoHits'
import { SearchBar } from '../views/SearchBar'
import { Section } from '../views/Section'
import { ChatHistoryPreview } from './ChatHistoryPreview'
import { FileHitRow } from './FileHitRow'
import { GlobalSearchController } from './GlobalSearchController'

const GlobalSearchPage = observer(function GlobalSearchPage() {
  const controller = useController(GlobalSearchController)
  const labels = ['全部', imTexts.globalSearchContacts, '聊天', imTexts.globalSearchChatFile]
  return (
    <PageFrame background="#fff" padding={0} appBar={<SearchBar controller={controller} />}>
      <DotTabs labels={labels} index={controller.index} onChange={(index) => switchTab(controller, index)} />
      <Pager
        keeps
        count={TABS.length}
        index={controller.index}
        onChange={(index) => switchTab(controller, index)}
      >
        {(index) => {
          const Tab = TABS[index]!
          return <Tab controller={controller} />
        }}
      </Pager>
    </PageFrame>
  )
})

interface Props {
  controller: GlobalSearchController
}

/** Shows another kind of results. The keyboard closes, because the user has finished typing. */
function switchTab(controller: GlobalSearchController, index: number) {
  controller.index = index
  ;(document.activeElement as HTMLElement | null)?.blur()
}

/** Says that there are no results, but only when all searches have ended: the first one can take a moment. */
const Nothing = observer(function Nothing({ of }: { of: PagedList<unknown>[] }) {
  if (of.some(({ state }) => state === 'reloading')) return null
  const failed = of.filter(({ failure }) => failure !== null)
  return failed.length ? <NotHereYet onRetry={() => failed.map((list) => list.retry())} /> : <NoHits />
})

const AllTab = observer(function AllTab({ controller }: Props) {
  const { keyword, contacts, groups, chats, files } = controller
  const lists = [contacts, groups, chats, files]
  if (lists.every(({ items }) => items.length === 0)) return <Nothing of={lists} />
  return (
    <RefreshView>
      <Section
        title={imTexts.globalSearchContacts}
        items={contacts.items}
        onMore={() => switchTab(controller, TABS.indexOf(ContactsTab))}
      >
        {(friend) => <Friend key={friend.userID} controller={controller} friend={friend} />}
      </Section>
      <Section title="群聊" items={groups.items}>
        {(group) => (
          <HitRow
            key={group.groupID}
            isGroup
            faceURL={group.faceURL}
            name={group.groupName}
            onPress={() => controller.openGroup(group)}
          >
            <Highlighted text={group.groupName} keyword={keyword} />
          </HitRow>
        )}
      </Section>
      <ChatHistoryPreview controller={controller} />
      <Section
        title={imTexts.globalSearchChatFile}
        items={files.items}
        onMore={() => switchTab(controller, TABS.indexOf(FilesTab))}
      >
        {(hit, at) => (
          <FileHitRow key={hit.message.clientMsgID} hit={hit} keyword={keyword} isLined={at > 0} />
        )}
      </Section>
    </RefreshView>
  )
})

const ContactsTab = observer(function ContactsTab({ controller }: Props) {
  const { items } = controller.contacts
  if (items.length === 0) return <Nothing of={[controller.contacts]} />
  return (
    <RefreshView>
      <LongList items={items}>
        {(friend, at) => (
          <Friend key={friend.userID} controller={controller} friend={friend} isLined={at > 0} />
        )}
      </LongList>
    </RefreshView>
  )
})

const ChatsTab = observer(function ChatsTab({ controller }: Props) {
  if (controller.chats.items.length === 0) return <Nothing of={[controller.chats]} />
  return (
    <RefreshView>
      <ChatHistoryPreview controller={controller} />
    </RefreshView>
  )
})

const FilesTab = observer(function FilesTab({ controller: { files, keyword } }: Props) {
  if (files.items.length === 0) return <Nothing of={[files]} />
  return (
    <RefreshView paging={files} onRefresh={null}>
      <LongList items={files.items}>
        {(hit, at) => (
          <FileHitRow key={hit.message.clientMsgID} hit={hit} keyword={keyword} isLined={at > 0} />
        )}
      </LongList>
    </RefreshView>
  )
})

const TABS = [AllTab, ContactsTab, ChatsTab, FilesTab]

/** One of the user's friends. The row shows their own name, even if they were found by the user's remark. */
const Friend = observer(function Friend({
  controller,
  friend,
  isLined,
}: Props & { friend: FriendInfo; isLined?: boolean }) {
  const { faceURL, nickname } = friend
  return (
    <HitRow
      faceURL={faceURL}
      name={nickname}
      isLined={isLined}
      onPress={() => controller.openContact(friend)}
    >
      <Highlighted text={nickname} keyword={controller.keyword} />
    </HitRow>
  )
})

export default definePage({ bind: () => lazyPut(GlobalSearchController), view: GlobalSearchPage })
