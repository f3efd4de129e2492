/*
 * Shows the user's friends in a list by letter. A tap hands the friend's record to the profile
 * before that page opens, so it needn't wait for its data.
 */
import { observer } from 'mobx-react-lite'
import { PageFrame } from '@/design/page/PageFrame'
import { imTexts } from '@/design/strings/imTexts'
import { FriendListController } from '@/modules/im/records/people/FriendListController'
import { ContactRow } from '@/modules/im/views/ContactRow'
import { LetterList } from '@/modules/im/views/LetterList'
import { NotHereYet } from '@/modules/im/views/NotHereYet'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { openFriend } from './openFriend'

const FriendListPage = observer(function FriendListPage() {
  // Only a strict false brings the notice above the list. While `isKnown` has another value, such
  // as undefined, no notice appears.
  const { friendList, isKnown } = useController(FriendListController)
  return (
    <PageFrame title={imTexts.myFriend} padding={0}>
      <LetterList people={friendList} header={isKnown === false && <NotHereYet />}>
        {(friend) => <ContactRow person={friend} onPress={() => openFriend(friend)} />}
      </LetterList>
    </PageFrame>
  )
})

export default definePage({ bind: () => lazyPut(FriendListController), view: FriendListPage })
