/*
 * Lists the conversations of whoever is logged in to messaging. Engine events and changes of
 * `IMController.userID` both lead to `read`, which replaces the whole list, and the observer page
 * redraws. Starting the engine and logging in are left to the controller, which must be in the
 * registry before this page is bound.
 */
import { observableShallow, reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { AvatarView } from '@/im_common/avatar/AvatarView'
import { imEngine } from '@/platform/im_engine'
import type { ConversationInfo } from '@/platform/im_engine/records'
import { definePage, nav } from '@/platform/navigation'
import { find, lazyPut, useController } from '@/platform/registry'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { IMController } from '../core/IMController'
import styles from './ConversationsView.module.css'

/** The conversations as the engine lists them. */
class Conversations {
  @observableShallow accessor list: ConversationInfo[] = []
  /**
   * Has to stand above `ends`: the reaction there fires during construction and reads `im` at
   * once.
   */
  private readonly im = find(IMController)
  /**
   * Holds the undo functions of the engine listeners and of the reaction alike. The immediate
   * first run matters when the page is made after the sync has finished, as no event may follow
   * then. Later runs fill the list for a new user and empty it after a logout.
   */
  private readonly ends = [
    ...(['syncFinish', 'newConversation', 'conversationChanged'] as const).map((event) =>
      imEngine.on(event, () => this.read()),
    ),
    reaction(
      () => this.im.userID,
      () => this.read(),
      { fireImmediately: true },
    ),
  ]

  /**
   * The reaction must end too, or the long-lived controller would keep this object alive and
   * reading.
   */
  onClose() {
    for (const end of this.ends) end()
  }

  private async read() {
    // Without a user the engine isn't asked at all, and the list becomes empty.
    this.list = this.im.userID ? await imEngine.getConversationListSplit({ offset: 0, count: 400 }) : []
  }
}

const ConversationsView = observer(function ConversationsView() {
  const { list } = useController(Conversations)
  return (
    <PageFrame title="消息">
      {list.map((conversationInfo) => (
        <button
          key={conversationInfo.conversationID}
          type="button"
          className={styles.row}
          onClick={() => nav.offUntil('/', '/chat', { conversationInfo })}
        >
          <AvatarView url={conversationInfo.faceURL} nickname={conversationInfo.showName} />
          {conversationInfo.showName}
        </button>
      ))}
    </PageFrame>
  )
})

export default definePage({ bind: () => lazyPut(Conversations), view: ConversationsView })
