import { observer } from 'mobx-react-lite'
import { AvatarView } from '@/design/avatar/AvatarView'
import { PopupMenu } from '@/design/popup_menu/PopupMenu'
import { messageMenu } from '@/modules/im/chat/actions/messageMenu'
import { imEngine } from '@/platform/im_engine'
import { SessionType } from '@/platform/im_engine/codes'
import { openMessage, viewUserInfo } from '../../actions/taps'
import type { Content } from '../contentOf'
import { ChatQuoteView } from '../quote/ChatQuoteView'
import type { RowProps } from '../RowProps'
import styles from './ChatItemContainer.module.css'
import { ChatPopupMenuView } from './ChatPopupMenuView'
import { ReadLabel } from './ReadLabel'
import { SendStatus } from './SendStatus'

/** The frame of a message: who has sent it, and whether it has arrived. */
export const ChatItemContainer = observer(function ChatItemContainer(props: RowProps & Content) {
  const { chat, message, View, inBubble, Below } = props
  const { messageController, people } = chat
  const { sendID, sessionType } = message
  const isMine = sendID === imEngine.userID
  const nickname = people.getNewestNickname(message)
  const faceURL = people.getNewestFaceURL(message)
  const quoted = (message.quoteElem ?? message.atTextElem)?.quoteMessage
  return (
    <div className={styles.frame} data-mine={isMine || undefined}>
      <AvatarView
        className={styles.avatar}
        url={faceURL}
        nickname={nickname}
        onPress={() => viewUserInfo(chat, { userID: sendID, nickname, faceURL })}
        onLongPress={isMine ? undefined : () => chat.inputController.onLongPressAvatar(message)}
      />
      <div className={styles.column}>
        {sessionType === SessionType.group && <p className={styles.nickname}>{nickname}</p>}
        <div className={styles.line}>
          {isMine && <SendStatus chat={chat} message={message} />}
          <div onClick={() => openMessage(chat, message)}>
            <PopupMenu
              className={inBubble ? styles.bubble : undefined}
              pressType="longPress"
              barrierColor="rgb(0 0 0 / 12%)"
              horizontalMargin={10}
              verticalMargin={10}
              menu={(hide) => {
                const items = messageMenu(chat, message)
                return items.length > 0 && <ChatPopupMenuView chat={chat} items={items} hide={hide} />
              }}
            >
              <View chat={chat} message={message} />
            </PopupMenu>
          </div>
        </div>
        {Below && <Below chat={chat} message={message} />}
        {quoted && <ChatQuoteView message={quoted} onPosition={() => messageController.onPosition(quoted)} />}
        {sessionType === SessionType.single && message.isRead && <ReadLabel time={message.hasReadTime} />}
      </div>
    </div>
  )
})
