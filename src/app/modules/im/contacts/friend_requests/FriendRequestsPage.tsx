/*
 * Lists friend requests in both directions and leads to the page where one is handled.
 * `FriendRequestsLogic` supplies the records, `partnerOf` tells whom to show and whether the user
 * was the sender, and `sentReplies` can put a reply in place of the request's message. Direction
 * and result together decide what a row offers.
 */
import { Send } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { AvatarView } from '@/im_common/avatar/AvatarView'
import { Button } from '@/im_common/buttons/Button'
import { HandleResult } from '@/platform/im_engine/codes'
import type { FriendApplicationInfo } from '@/platform/im_engine/records'
import { definePage, nav } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { Icon } from '@/x_app_design/icon/Icon'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { ListSkeleton } from '@/x_app_design/state/ListSkeleton'
import { StrRes } from '@/x_app_design/strings/StrRes'
import { FriendRequestsLogic } from './FriendRequestsLogic'
import styles from './FriendRequestsPage.module.css'
import { friendApplicationKey } from './friendApplicationKey'
import { partnerOf } from './partnerOf'
import { sentReplies } from './sentReplies'

const FriendRequestsPage = observer(function FriendRequestsPage() {
  // Null shows the skeleton. An empty list isn't nullish, so it leaves the frame empty instead of
  // waiting forever.
  const { applicationList } = useController(FriendRequestsLogic)
  return (
    <PageFrame title={StrRes.newFriend} padding={[10, 0, 0, 0]}>
      {applicationList?.map((application) => (
        <Request key={friendApplicationKey(application)} application={application} />
      )) ?? <ListSkeleton />}
    </PageFrame>
  )
})

/**
 * A waiting request that the user sent opens by a click anywhere on its row. A waiting one that
 * was received opens only by its button. One that has been answered can't be opened and just shows
 * its state.
 */
const Request = observer(function Request({ application }: { application: FriendApplicationInfo }) {
  const { isSent, nickname, faceURL } = partnerOf(application)
  const isWaiting = application.handleResult === HandleResult.waiting
  // `??` lets even an empty reply win over `reqMsg`. After trimming, a text of mere spaces is
  // empty too, and its paragraph is left out.
  const text = (sentReplies.get(application) ?? application.reqMsg).trim()
  // The whole record travels as the route's argument.
  const open = () => nav.to('/process_friend_requests', { applicationInfo: application })
  return (
    <div
      className={styles.request}
      role={isSent && isWaiting ? 'button' : undefined}
      onClick={isSent && isWaiting ? open : undefined}
    >
      <AvatarView url={faceURL} nickname={nickname} />
      <div className={styles.texts}>
        <p>{nickname}</p>
        {text && <p>{text}</p>}
      </div>
      {isSent && <Icon of={Send} size={20} className={styles.sent} />}
      {!isSent && isWaiting ? (
        <Button className={styles.open} onClick={open}>
          {StrRes.lookOver}
        </Button>
      ) : (
        <span className={styles.state}>{stateText(application.handleResult)}</span>
      )}
    </div>
  )
})

/**
 * Maps a result to its label. The waiting label appears only on sent requests, since a received
 * one has the button in that place.
 */
const stateText = (handleResult: FriendApplicationInfo['handleResult']) =>
  ({
    [HandleResult.waiting]: StrRes.waitingForVerification,
    [HandleResult.accepted]: StrRes.approved,
    [HandleResult.refused]: StrRes.rejected,
  })[handleResult]

export default definePage({ bind: () => lazyPut(FriendRequestsLogic), view: FriendRequestsPage })
