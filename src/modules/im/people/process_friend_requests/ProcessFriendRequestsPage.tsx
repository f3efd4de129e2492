/*
 * Shows a friend request as a card with the other person, the messages about it and, if it was
 * received, the two answers. The controller is created with the request that the page was opened
 * with, and both components read their state from it. Pulling to refresh loads the thread again.
 */
import { observer } from 'mobx-react-lite'
import { PageFrame } from '@/design/page/PageFrame'
import { imTexts } from '@/design/strings/imTexts'
import { ApplicationCard } from '@/modules/im/views/ApplicationCard'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { ProcessFriendRequestsController } from './ProcessFriendRequestsController'
import styles from './ProcessFriendRequestsPage.module.css'
import { ReplyInputDialog } from './ReplyInputDialog'

const ProcessFriendRequestsPage = observer(function ProcessFriendRequestsPage() {
  const controller = useController(ProcessFriendRequestsController)
  // The direction and the person are fixed when the controller is created. Who sent the request
  // decides the title and whether there are answers: one's own request can only wait.
  const { isSent, nickname, faceURL } = controller.partner
  return (
    <PageFrame
      title={isSent ? imTexts.waitingForVerification : imTexts.newFriend}
      padding={[10, 0, 0, 0]}
      onRefresh={() => controller.loadThread()}
      look="messaging"
    >
      <ApplicationCard
        nickname={nickname}
        faceURL={faceURL}
        answers={
          isSent
            ? undefined
            : {
                onReject: () => controller.refuseFriendApplication(),
                onAccept: () => controller.acceptFriendApplication(),
              }
        }
      >
        {controller.hasMessages && <Thread controller={controller} />}
      </ApplicationCard>
    </PageFrame>
  )
})

const Thread = observer(function Thread({ controller }: { controller: ProcessFriendRequestsController }) {
  const reply = async () => {
    // Starts with the text of a failed attempt, or empty if there is none.
    const text = await ReplyInputDialog.show(controller.unsentReply)
    // Undefined means cancelled. A blank text is passed on, and `sendReply` ignores it.
    if (text !== undefined) await controller.sendReply(text)
  }
  // Positions serve as keys because the messages carry no ID of their own.
  return (
    <div className={styles.thread}>
      {controller.messages.map(({ userId, msg }, at) => (
        <p key={at}>
          {controller.nameOf(userId)}:{msg}
        </p>
      ))}
      {controller.mayReply && (
        <button type="button" onClick={reply}>
          回复
        </button>
      )}
    </div>
  )
})

export default definePage<'/process_friend_requests'>({
  // The controller needs the request in its constructor, hence the factory.
  bind: ({ applicationInfo }) =>
    lazyPut(ProcessFriendRequestsController, () => new ProcessFriendRequestsController(applicationInfo)),
  view: ProcessFriendRequestsPage,
})
