/*
 * Draws the members whom the owner can make administrators, with a search box and the button that
 * submits the choice. Each part looks up the same AddGroupAdminController and reads its own share
 * of the state, so typing or choosing redraws the parts concerned. Typing changes searchText,
 * which narrows the candidates; tapping a candidate changes selectedList, which drives both the
 * marks and the button.
 */
import { observer } from 'mobx-react-lite'
import { LoadedView } from '@/core/views/LoadedView'
import { AppBar } from '@/design/bar/AppBar'
import { SearchBox } from '@/design/bar/SearchBox'
import { GradientButton } from '@/design/button/GradientButton'
import { PageFrame } from '@/design/page/PageFrame'
import { LongList } from '@/design/refresh/LongList'
import { ListSkeleton } from '@/design/state/ListSkeleton'
import { NobodyFound } from '@/modules/im/views/NobodyFound'
import type { GroupMembersInfo } from '@/platform/im_engine/records'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { MemberRow } from '../../views/MemberRow'
import { AddGroupAdminController } from './AddGroupAdminController'
import styles from './AddGroupAdminPage.module.css'

const AddGroupAdminPage = observer(function AddGroupAdminPage() {
  const controller = useController(AddGroupAdminController)
  return (
    <PageFrame appBar={<Bar />} padding={0}>
      <LoadedView of={controller.members} waiting={<ListSkeleton />}>
        {() => <Candidates />}
      </LoadedView>
    </PageFrame>
  )
})

/**
 * Reads the filtered list itself, not the members that LoadedView hands out, so it follows the
 * search as well as the loading.
 */
const Candidates = observer(function Candidates() {
  const { filteredMemberList, searchText } = useController(AddGroupAdminController)
  // Without a real search text, an empty list isn't a failed search: it shows an empty LongList.
  // Text of spaces alone counts as none.
  if (searchText.trim() && !filteredMemberList.length) return <NobodyFound />
  return (
    <LongList items={filteredMemberList}>
      {(member) => <Candidate key={member.userID} member={member} />}
    </LongList>
  )
})

const Bar = observer(function Bar() {
  const controller = useController(AddGroupAdminController)
  // Decides the button's colour and its handler together: with nobody chosen it is grey and has no
  // handler, so submit can't start with an empty choice from here.
  const canAdd = controller.selectedList.length > 0
  const add = (
    <GradientButton
      width={64}
      height={34}
      radius={17}
      background={canAdd ? undefined : '#bfbfbf'}
      className={styles.add}
      onPress={canAdd ? () => controller.submit() : undefined}
    >
      添加
    </GradientButton>
  )
  const search = (
    <div className={styles.search}>
      <SearchBox value={controller.searchText} onChange={(text) => (controller.searchText = text)} />
    </div>
  )
  return <AppBar title="添加管理员" actions={add} bottom={search} background="#fff" />
})

/**
 * An observer for each row, because isChecked reads selectedList during drawing; without it a tap
 * would change the choice but not the mark.
 */
const Candidate = observer(function Candidate({ member }: { member: GroupMembersInfo }) {
  const controller = useController(AddGroupAdminController)
  return (
    <MemberRow
      member={member}
      isChosen={controller.isChecked(member)}
      onPress={() => controller.toggleChecked(member)}
    />
  )
})

export default definePage<'/group_manage_member_add'>({
  bind: (args) => lazyPut(AddGroupAdminController, () => new AddGroupAdminController(args)),
  view: AddGroupAdminPage,
})
