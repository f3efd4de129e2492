/*
 * Draws the list of friend requests, with a skeleton while it loads and an empty state if there
 * are none. Each row works out who the other person is, whether the user sent the request and
 * which text to show. Rows lead to the page where a request is handled.
 */
import { observer } from 'mobx-react-lite'
import { LoadedView } from '@/core/views/LoadedView'
import { PageFrame } from '@/design/page/PageFrame'
import { EmptyState } from '@/design/state/EmptyState'
import { ListSkeleton } from '@/design/state/ListSkeleton'
import { imTexts } from '@/design/strings/imTexts'
import { friendApplicationKey } from '@/modules/im/records/requests/friendApplicationKey'
import { ApplicationRow } from '@/modules/im/views/ApplicationRow'
import { HandleResult } from '@/platform/im_engine/codes'
import type { FriendApplicationInfo } from '@/platform/im_engine/records'
import { definePage, nav } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { FriendRequestsController } from './FriendRequestsController'
import { otherParty } from './otherParty'
import { sentReplies } from './sentReplies'

const FriendRequestsPage = observer(function FriendRequestsPage() {
  const { applications } = useController(FriendRequestsController)
  return (
    <PageFrame
      title={imTexts.newFriend}
      padding={[10, 0, 0, 0]}
      paging={applications}
      onRefresh={null}
      look="messaging"
    >
      <LoadedView of={applications} waiting={<ListSkeleton />}>
        {(items) =>
          items.length ? (
            items.map((application) => (
              <Request key={friendApplicationKey(application)} application={application} />
            ))
          ) : (
            <EmptyState type="data" />
          )
        }
      </LoadedView>
    </PageFrame>
  )
})

/**
 * An observer of its own, so that a change in what one row reads needn't redraw the whole list.
 */
const Request = observer(function Request({ application }: { application: FriendApplicationInfo }) {
  const { isSent, nickname, faceURL } = otherParty(application)
  const { handleResult } = application
  // A reply stored in `sentReplies` takes the place of the request's message until the next load
  // clears it. Text made only of spaces becomes empty after the trim, and the row then has no
  // paragraph.
  const text = (sentReplies.get(application) ?? application.reqMsg).trim()
  const open = () => nav.to('/process_friend_requests', { applicationInfo: application })
  // The whole row can be pressed only for a sent request that still waits for an answer.
  // `onLookOver` gets the same action for every row, and `ApplicationRow` decides what to do with
  // it.
  return (
    <ApplicationRow
      nickname={nickname}
      faceURL={faceURL}
      isSent={isSent}
      handleResult={handleResult}
      onLookOver={open}
      onPress={isSent && handleResult === HandleResult.waiting ? open : undefined}
    >
      {text && <p>{text}</p>}
    </ApplicationRow>
  )
})

export default definePage({ bind: () => lazyPut(FriendRequestsController), view: FriendRequestsPage })
