/*
 * Shows the members of a group under a search box, either to look at or to choose from. The page,
 * its bar, its rows and its footer each fetch the same GroupMemberListController from the
 * registry, so they share one search and one choice without passing them on as props. Typed text
 * goes to the controller's search and comes back as the filtered list. A tap goes to
 * `clickMember`, which decides by the `opType` whether it opens a profile, marks the member or
 * asks about a transfer.
 */
import { AtSign } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef } from 'react'
import { EVERYONE, type GroupMemberOpType } from '@/core/messaging/GroupMemberList'
import { LoadedView } from '@/core/views/LoadedView'
import { AppBar } from '@/design/bar/AppBar'
import { SearchBox } from '@/design/bar/SearchBox'
import { PageFrame } from '@/design/page/PageFrame'
import { LongList } from '@/design/refresh/LongList'
import { ListSkeleton } from '@/design/state/ListSkeleton'
import { imTexts } from '@/design/strings/imTexts'
import { ChosenBar } from '@/modules/im/views/ChosenBar'
import { ContactRow } from '@/modules/im/views/ContactRow'
import { NobodyFound } from '@/modules/im/views/NobodyFound'
import type { GroupMembersInfo } from '@/platform/im_engine/records'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { MemberRow } from '../views/MemberRow'
import { GroupMemberListController } from './GroupMemberListController'
import styles from './GroupMemberListPage.module.css'

const GroupMemberListPage = observer(function GroupMemberListPage() {
  const controller = useController(GroupMemberListController)
  const { members, search } = controller
  // Given to the frame as the ref of its scroller, so that the effect below can return to the top
  // when the keyword changes.
  const list = useRef<HTMLDivElement>(null)
  // biome-ignore lint/correctness/useExhaustiveDependencies: other words find other people, from the first on
  useLayoutEffect(() => void list.current!.scrollTo(0, 0), [search.keyword])
  // Paging is on only without a keyword. With one, the server's answer covers the whole group, and
  // further pages would add nothing to it.
  return (
    <PageFrame
      appBar={<Bar />}
      padding={0}
      onRefresh={null}
      paging={search.keyword ? undefined : members}
      look="messaging"
      scrollerRef={list}
      footer={controller.isMultiSelMode && <Chosen />}
    >
      {controller.offersEveryone && (
        <ContactRow
          person={EVERYONE}
          sign={{ icon: AtSign, colour: 'var(--im-primary)' }}
          onPress={() => controller.selectEveryone()}
        />
      )}
      {controller.isNobodyFound && <NobodyFound />}
      <LoadedView of={members} waiting={<ListSkeleton rows={9} />}>
        {() => (
          <LongList items={controller.filteredMemberList}>
            {(member) => <Member key={member.userID} member={member} />}
          </LongList>
        )}
      </LoadedView>
    </PageFrame>
  )
})

function titleOf(opType: GroupMemberOpType) {
  if (opType === 'del') return imTexts.removeGroupMember
  return opType === 'followNotify' ? '添加成员' : imTexts.groupMember
}

/**
 * Observes the text by itself, so a keystroke that leaves the keyword unchanged need not draw the
 * page with its long list again.
 */
const Bar = observer(function Bar() {
  const { opType, search } = useController(GroupMemberListController)
  return (
    <AppBar
      title={titleOf(opType)}
      background="#fff"
      bottom={
        <div className={styles.search}>
          <SearchBox value={search.text} onChange={(text) => search.write(text)} />
        </div>
      }
    />
  )
})

const Member = observer(function Member({ member }: { member: GroupMembersInfo }) {
  const controller = useController(GroupMemberListController)
  // Where several can't be chosen, the row gets `undefined` instead of `false`, which keeps "no
  // choosing here" apart from "not chosen".
  return (
    <MemberRow
      member={member}
      isChosen={controller.isMultiSelMode ? controller.isChecked(member) : undefined}
      onPress={() => controller.clickMember(member)}
    />
  )
})

/**
 * The choice is passed as a function because this component is no observer. ChosenBar reads the
 * list itself and can follow its changes.
 */
function Chosen() {
  const controller = useController(GroupMemberListController)
  return (
    <ChosenBar
      chosen={() => controller.selectedList}
      onRemove={(member) => controller.removeSelectedMember(member)}
      most={controller.maxLength}
      onConfirm={() => controller.confirmSelectedMember()}
    />
  )
}

export default definePage<'/group_member_list'>({
  bind: (args) => lazyPut(GroupMemberListController, () => new GroupMemberListController(args)),
  view: GroupMemberListPage,
})
