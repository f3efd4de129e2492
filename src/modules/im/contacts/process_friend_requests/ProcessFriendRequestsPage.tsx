/*
 * Shows one friend application with its thread of messages, and lets the user answer it. `bind`
 * builds the logic from the application given to the route; the view reads the partner, the
 * messages and the permissions from it, and sends every action back to it. A reply takes a detour
 * through ReplyInputDialog before it reaches the logic.
 */
import { observer } from 'mobx-react-lite'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { StrRes } from '@/x_app_design/strings/StrRes'
import { ApplicationCard } from '../../applications/ApplicationCard'
import { ProcessFriendRequestsLogic } from './ProcessFriendRequestsLogic'
import styles from './ProcessFriendRequestsPage.module.css'
import { ReplyInputDialog } from './ReplyInputDialog'

const ProcessFriendRequestsPage = observer(function ProcessFriendRequestsPage() {
  const logic = useController(ProcessFriendRequestsLogic)
  // `isSent` decides both the title and the buttons: for an application the user sent himself,
  // `answers` is undefined, so there is nothing to accept or refuse.
  const { isSent, nickname, faceURL } = logic.partner
  return (
    <PageFrame
      title={isSent ? StrRes.waitingForVerification : StrRes.newFriend}
      padding={[10, 0, 0, 0]}
      onRefresh={() => logic.loadThread()}
      look="messaging"
    >
      <ApplicationCard
        nickname={nickname}
        faceURL={faceURL}
        answers={
          isSent
            ? undefined
            : {
                onReject: () => logic.refuseFriendApplication(),
                onAccept: () => logic.acceptFriendApplication(),
              }
        }
      >
        {logic.hasMessages && <Thread logic={logic} />}
      </ApplicationCard>
    </PageFrame>
  )
})

const Thread = observer(function Thread({ logic }: { logic: ProcessFriendRequestsLogic }) {
  const reply = async () => {
    const text = await ReplyInputDialog.show(logic.unsentReply)
    // Undefined means that the dialog was left without sending. An empty text isn't undefined and
    // does go on to `sendReply`.
    if (text !== undefined) await logic.sendReply(text)
  }
  return (
    <div className={styles.thread}>
      {logic.messages.map(({ userId, msg }, at) => (
        <p key={at}>
          {logic.nameOf(userId)}:{msg}
        </p>
      ))}
      {logic.mayReply && (
        <button type="button" onClick={reply}>
          回复
        </button>
      )}
    </div>
  )
})

/**
 * The logic is made for this one application, so the route can't be opened without
 * `applicationInfo`.
 */
export default definePage<'/process_friend_requests'>({
  bind: ({ applicationInfo }) =>
    lazyPut(ProcessFriendRequestsLogic, () => new ProcessFriendRequestsLogic(applicationInfo)),
  view: ProcessFriendRequestsPage,
})
