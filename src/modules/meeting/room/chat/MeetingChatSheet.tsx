import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { SheetFrame } from '@/design/dialog/SheetFrame'
import { EndFollower } from '@/design/refresh/EndFollower'
import { GrowingList } from '@/design/refresh/GrowingList'
import { ChatInputBox } from '@/modules/im/composer/ChatInputBox'
import { InputPanels } from '@/modules/im/composer/InputPanels'
import { px } from '@/platform/screen/px'
import { seenHeight, softKeyboard } from '@/platform/screen/softKeyboard'
import { formatTime } from '@/platform/time/formatTime'
import { Face } from '../../participants/Face'
import type { MeetingRoomController } from '../MeetingRoomController'
import type { ChatMessage } from '../RoomState'
import styles from './MeetingChatSheet.module.css'

/** After a pause of this length the time shows above the next message. */
const PAUSE_MS = 5 * 60_000
const LEAST_HEIGHT = 200

interface Props {
  room: MeetingRoomController
  onClose: () => void
}

export const MeetingChatSheet = observer(function MeetingChatSheet({ room, onClose }: Props) {
  const { state, chat } = room
  const { chatMessages, me } = state
  const { field } = chat
  const [panels] = useState(() => new InputPanels(field))
  const [end] = useState(() => new EndFollower())
  const send = () => {
    void chat.send()
    panels.close()
    end.isAtEnd = true
  }
  return (
    <SheetFrame title="聊天" handle height={heightOf(softKeyboard.height)} onClose={onClose}>
      <div className={styles.chat}>
        <div
          className={styles.messages}
          onClick={() => {
            field.blur()
            panels.close()
          }}
        >
          <GrowingList items={chatMessages} end={end} label="聊天消息">
            {(message, at) => (
              <Message
                key={at}
                message={message}
                isMine={message.senderId === me.userId}
                isAfterPause={message.timestamp - (chatMessages[at - 1]?.timestamp ?? 0) >= PAUSE_MS}
              />
            )}
          </GrowingList>
        </div>
        <ChatInputBox
          field={field}
          panels={panels}
          hint="说点什么..."
          muteText={me.isChatMuted && <span className={styles.muted}>您已被禁言</span>}
          onSend={send}
          onFocus={() => {
            end.isAtEnd = true
          }}
        />
      </div>
    </SheetFrame>
  )
})

/**
 * The sheet's height as a part of the screen's. The keyboard makes the screen lower; this keeps the upper edge of the
 * sheet in its place.
 */
function heightOf(keyboard: number): number {
  const screen = seenHeight()
  return Math.max(0.75 * (screen + keyboard) - keyboard, px(LEAST_HEIGHT)) / screen
}

interface MessageProps {
  message: ChatMessage
  isMine: boolean
  isAfterPause: boolean
}

const Message = observer(function Message({ message, isMine, isAfterPause }: MessageProps) {
  const { senderName, senderAvatar, content, timestamp } = message
  return (
    <>
      {isAfterPause && <time className={styles.time}>{formatTime(timestamp, 'HH:mm')}</time>}
      <div className={styles.message} data-mine={isMine ? '' : undefined}>
        <Face name={senderName} url={senderAvatar} size={36} className={styles.face} />
        <div>
          {!isMine && <small>{senderName}</small>}
          <p data-selectable>{content}</p>
        </div>
      </div>
    </>
  )
})
