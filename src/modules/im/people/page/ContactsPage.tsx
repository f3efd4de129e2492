/*
 * Shows the friends by letter, with the request and group rows above them and a button for adding
 * contacts in the bar. The page definition puts FriendListController into the registry, the view
 * takes the friends from it, and a tap on a row passes that friend to `openFriend`.
 */
import { UserPlus } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { AppBar } from '@/design/bar/AppBar'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import { FriendListController } from '@/modules/im/records/people/FriendListController'
import { ContactRow } from '@/modules/im/views/ContactRow'
import { LetterList } from '@/modules/im/views/LetterList'
import { NotHereYet } from '@/modules/im/views/NotHereYet'
import { definePage, nav } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { openFriend } from '../friend_list/openFriend'
import { ContactsHeader } from './ContactsHeader'
import styles from './ContactsPage.module.css'

const ContactsPage = observer(function ContactsPage() {
  // Both values are read during the observer's render, so the page follows later changes of the
  // list.
  const { friendList, isKnown } = useController(FriendListController)
  const add = (
    <button
      type="button"
      className={styles.add}
      aria-label="添加"
      onClick={() => nav.to('/add_contacts_method')}
    >
      <Icon of={UserPlus} size={22} />
    </button>
  )
  // The hint depends on `isKnown` being exactly false: an undefined value shows nothing, where a
  // plain negation would show the hint too.
  return (
    <PageFrame appBar={<AppBar title="通讯录" actions={add} />} padding={0}>
      <LetterList
        people={friendList}
        header={
          <>
            <ContactsHeader />
            {isKnown === false && <NotHereYet />}
          </>
        }
      >
        {(friend) => <ContactRow person={friend} onPress={() => openFriend(friend)} />}
      </LetterList>
    </PageFrame>
  )
})

export default definePage({ bind: () => lazyPut(FriendListController), view: ContactsPage })
