/*
 * Lists the conversations, and also starts the messaging engine and serves as the module that
 * `Messaging` works with. Construction subscribes to the engine's events, then `onInit` sets the
 * engine up, hands this object to `Messaging` and asks for the login. From then on each of the
 * events makes `read` fetch the list again, and the observer page redraws. A click on a row opens
 * its chat.
 */
import { observable, observableShallow } from 'mobx'
import { observer } from 'mobx-react-lite'
import { Messaging } from '@/app/core/messaging/Messaging'
import { AvatarView } from '@/im_common/avatar/AvatarView'
import { imEngine } from '@/platform/im_engine'
import type { ConversationInfo } from '@/platform/im_engine/records'
import { definePage, nav } from '@/platform/navigation'
import { find, lazyPut, useController } from '@/platform/registry'
import { settings } from '@/settings'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import styles from './ConversationPage.module.css'

/** The conversations as the engine lists them, and its login. */
class Conversations {
  /**
   * Shallow: the array is observed, the records in it are not. A change shows because `read`
   * assigns a new array.
   */
  @observableShallow accessor list: ConversationInfo[] = []
  @observable accessor unreadMsgCount = 0
  readonly unhandledFriendApplicationCount = 0
  readonly unhandledGroupApplicationCount = 0
  private readonly messaging = find(Messaging)
  /**
   * As a field initializer this subscribes before `onInit` starts the engine, so no event of the
   * first sync is missed. The undo functions are kept for `onClose`.
   */
  private readonly ends = (['syncFinish', 'newConversation', 'conversationChanged'] as const).map((event) =>
    imEngine.on(event, () => this.read()),
  )

  async onInit() {
    await imEngine.initSDK({
      platformID: 2,
      apiAddr: settings.imApiUrl,
      wsAddr: settings.imWsUrl,
      dataDir: 'im',
      logLevel: 5,
    })
    // The engine must be set up by now: the `login` and `logout` that `Messaging` receives with
    // this object pass straight to it.
    this.messaging.fill(this)
    await this.messaging.login()
  }

  /**
   * Without this the engine would keep calling `read` on an object whose page is gone.
   */
  onClose() {
    for (const end of this.ends) end()
  }

  login({ userID, imToken }: { userID: string; imToken: string }) {
    return imEngine.login({ userID, token: imToken })
  }

  /**
   * The list is emptied after the engine has logged out. If that fails, the error goes to the
   * caller and the list stays.
   */
  async logout() {
    await imEngine.logout()
    this.list = []
  }

  /**
   * Fetches the first 400 conversations afresh and replaces the list as a whole, whichever event
   * came.
   */
  private async read() {
    this.list = await imEngine.getConversationListSplit({ offset: 0, count: 400 })
  }
}

const ConversationPage = observer(function ConversationPage() {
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

export default definePage({ bind: () => lazyPut(Conversations), view: ConversationPage })
