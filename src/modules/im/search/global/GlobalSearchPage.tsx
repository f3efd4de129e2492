import { observer } from 'mobx-react-lite'
import { DotTabs } from '@/im_common/tabs/DotTabs'
import { Highlighted } from '@/im_common/text/Highlighted'
import type { SearchFriendsInfo } from '@/platform/im_engine/records'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { Pager } from '@/x_app_design/pager/Pager'
import { LongList } from '@/x_app_design/refresh/LongList'
import type { PagedList } from '@/x_app_design/refresh/PagedList'
import { RefreshView } from '@/x_app_design/refresh/RefreshView'
import { StrRes } from '@/x_app_design/strings/StrRes'
import { HitRow } from '../views/HitRow'
import { NoHits } from '../views/NoHits'
import { SearchBar } from '../views/SearchBar'
import { Section } from '../views/Section'
import { ChatHistoryPreview } from './ChatHistoryPreview'
import { FileHitRow } from './FileHitRow'
import { GlobalSearchLogic } from './GlobalSearchLogic'

const GlobalSearchPage = observer(function GlobalSearchPage() {
  const logic = useController(GlobalSearchLogic)
  const labels = ['全部', StrRes.globalSearchContacts, '聊天', StrRes.globalSearchChatFile]
  return (
    <PageFrame background="#fff" padding={0} appBar={<SearchBar logic={logic} />}>
      <DotTabs labels={labels} index={logic.index} onChange={(index) => switchTab(logic, index)} />
      <Pager keeps count={TABS.length} index={logic.index} onChange={(index) => switchTab(logic, index)}>
        {(index) => {
          const Tab = TABS[index]!
          return <Tab logic={logic} />
        }}
      </Pager>
    </PageFrame>
  )
})

interface Props {
  logic: GlobalSearchLogic
}

/** Whoever looks at another kind of hits has written his keyword. */
function switchTab(logic: GlobalSearchLogic, index: number) {
  logic.index = index
  ;(document.activeElement as HTMLElement | null)?.blur()
}

/** The first search in many messages takes a moment: until then nobody knows that there are no hits. */
const Nothing = observer(function Nothing({ of }: { of: PagedList<unknown>[] }) {
  return !of.some(({ state }) => state === 'reloading') && <NoHits />
})

const AllTab = observer(function AllTab({ logic }: Props) {
  const { keyword, contacts, groups, chats, files } = logic
  const lists = [contacts, groups, chats, files]
  if (lists.every(({ items }) => items.length === 0)) return <Nothing of={lists} />
  return (
    <RefreshView>
      <Section
        title={StrRes.globalSearchContacts}
        items={contacts.items}
        onMore={() => switchTab(logic, TABS.indexOf(ContactsTab))}
      >
        {(friend) => <Friend key={friend.userID} logic={logic} friend={friend} />}
      </Section>
      <Section title="群聊" items={groups.items}>
        {(group) => (
          <HitRow
            key={group.groupID}
            isGroup
            faceURL={group.faceURL}
            name={group.groupName}
            onPress={() => logic.openGroup(group)}
          >
            <Highlighted text={group.groupName} keyword={keyword} />
          </HitRow>
        )}
      </Section>
      <ChatHistoryPreview logic={logic} />
      <Section
        title={StrRes.globalSearchChatFile}
        items={files.items}
        onMore={() => switchTab(logic, TABS.indexOf(FilesTab))}
      >
        {(hit, at) => (
          <FileHitRow key={hit.message.clientMsgID} hit={hit} keyword={keyword} isLined={at > 0} />
        )}
      </Section>
    </RefreshView>
  )
})

const ContactsTab = observer(function ContactsTab({ logic }: Props) {
  const { items } = logic.contacts
  if (items.length === 0) return <Nothing of={[logic.contacts]} />
  return (
    <RefreshView>
      <LongList items={items}>
        {(friend, at) => <Friend key={friend.userID} logic={logic} friend={friend} isLined={at > 0} />}
      </LongList>
    </RefreshView>
  )
})

const ChatsTab = observer(function ChatsTab({ logic }: Props) {
  if (logic.chats.items.length === 0) return <Nothing of={[logic.chats]} />
  return (
    <RefreshView>
      <ChatHistoryPreview logic={logic} />
    </RefreshView>
  )
})

const FilesTab = observer(function FilesTab({ logic: { files, keyword } }: Props) {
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

/** One of the user's friends. Found by his remark, he shows his own name all the same. */
const Friend = observer(function Friend({
  logic,
  friend,
  isLined,
}: Props & { friend: SearchFriendsInfo; isLined?: boolean }) {
  const { faceURL, nickname } = friend
  return (
    <HitRow faceURL={faceURL} name={nickname} isLined={isLined} onPress={() => logic.openContact(friend)}>
      <Highlighted text={nickname} keyword={logic.keyword} />
    </HitRow>
  )
})

export default definePage({ bind: () => lazyPut(GlobalSearchLogic), view: GlobalSearchPage })
