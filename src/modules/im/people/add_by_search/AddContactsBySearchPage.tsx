/*
 * Shows one search page for two purposes, finding a person or finding a group, chosen by the
 * route's `searchType`. Typing and searching go to the controller, which fills one of two lists,
 * and the matching component below draws that list. A tapped result leads to the profile of the
 * person or group.
 */
import { observer } from 'mobx-react-lite'
import { openQrScanner } from '@/core/codes/openQrScanner'
import { AvatarView } from '@/design/avatar/AvatarView'
import { AppBar } from '@/design/bar/AppBar'
import { SearchBox } from '@/design/bar/SearchBox'
import { PageFrame } from '@/design/page/PageFrame'
import { fill } from '@/design/strings/fill'
import { imTexts } from '@/design/strings/imTexts'
import { definePage, nav } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { AddContactsBySearchController } from './AddContactsBySearchController'
import styles from './AddContactsBySearchPage.module.css'

const AddContactsBySearchPage = observer(function AddContactsBySearchPage() {
  const controller = useController(AddContactsBySearchController)
  const { isSearchUser } = controller
  // Each change of the text goes through setText, which drops the old results once the trimmed
  // text differs from the searched one. Adding a space to the end therefore keeps them.
  const search = (
    <div className={styles.search}>
      <SearchBox
        value={controller.text}
        onChange={(text) => controller.setText(text)}
        onSearch={() => controller.search()}
        onScan={() => openQrScanner()}
        hint={isSearchUser ? '搜索手机号' : imTexts.searchIDAddGroup}
        autoFocus
      />
    </div>
  )
  // Paging is wired up for people only: the search for a group asks for one id and always reports
  // that there is no more.
  return (
    <PageFrame
      appBar={<AppBar title={isSearchUser ? imTexts.addFriend : imTexts.addGroup} bottom={search} />}
      padding={0}
      paging={isSearchUser ? controller.users : undefined}
      onRefresh={null}
      look="messaging"
    >
      {isSearchUser ? <Users controller={controller} /> : <Groups controller={controller} />}
    </PageFrame>
  )
})

interface Props {
  controller: AddContactsBySearchController
}

const Users = observer(function Users({ controller }: Props) {
  if (controller.users.isEmpty) return <p className={styles.none}>{imTexts.noFoundUser}</p>
  // The title depends on what was searched: for an 11-digit number it is the nickname, or the
  // number itself if there is none; for 5 digits it is the user id. The profile page is given the
  // real nickname in every case.
  return controller.users.items.map((user) => {
    const { userID, nickname, faceURL } = user
    return (
      <Result
        key={userID}
        faceURL={faceURL}
        title={controller.titleOf(user)}
        onPress={() => nav.to('/user_profile_panel', { userID, nickname, faceURL })}
      />
    )
  })
})

const Groups = observer(function Groups({ controller }: Props) {
  if (controller.groups.isEmpty) return <p className={styles.none}>{imTexts.noFoundGroup}</p>
  // `joinGroupMethod` tells the group's page that the user came by searching.
  return controller.groups.items.map(({ groupID, groupName, faceURL }) => (
    <Result
      key={groupID}
      isGroup
      faceURL={faceURL}
      title={fill(imTexts.searchGroupNicknameIs, groupName)}
      onPress={() => nav.to('/group_profile_panel', { groupID, joinGroupMethod: 'search' })}
    />
  ))
})

interface ResultProps {
  title: string
  faceURL: string
  isGroup?: boolean
  onPress: () => void
}

/**
 * The title also serves as the avatar's nickname, so for a group the avatar gets the filled-in
 * sentence and not the bare group name.
 */
const Result = ({ title, faceURL, isGroup, onPress }: ResultProps) => (
  <button type="button" className={styles.result} onClick={onPress}>
    <AvatarView url={faceURL} nickname={title} isGroup={isGroup} size={42} />
    <span>{title}</span>
  </button>
)

/**
 * The controller needs the search type in its constructor, so it is registered with a factory.
 * `useController` in the view then finds this instance.
 */
export default definePage<'/add_contacts_by_search'>({
  bind: ({ searchType }) =>
    lazyPut(AddContactsBySearchController, () => new AddContactsBySearchController(searchType)),
  view: AddContactsBySearchPage,
})
