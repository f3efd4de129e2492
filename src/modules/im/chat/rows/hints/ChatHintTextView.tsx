import { observer } from 'mobx-react-lite'
import { noticeParts } from '@/modules/im/messages/noticeParts'
import { imEngine } from '@/platform/im_engine'
import { ContentType } from '@/platform/im_engine/codes'
import { viewUserInfo } from '../../actions/taps'
import type { RowProps } from '../RowProps'
import styles from './ChatHintTextView.module.css'
import { customHint } from './customHint'
import { RevokedHint } from './RevokedHint'

/** A line in the middle of the chat that tells what happened. A tap on a name opens the person's profile. */
export const ChatHintTextView = observer(function ChatHintTextView({ chat, message }: RowProps) {
  if (message.contentType === ContentType.revoked) return <RevokedHint chat={chat} message={message} />
  if (message.contentType === ContentType.custom)
    return <p className={styles.hint}>{customHint({ chat, message })}</p>

  const { known } = chat.people
  const me = imEngine.userID
  return (
    <p className={styles.hint}>
      {noticeParts(message, me)?.map(({ text, member }, at) =>
        member ? (
          <button key={at} type="button" onClick={() => viewUserInfo(chat, member)}>
            {(member.userID !== me && known.get(member.userID)?.nickname) || text}
          </button>
        ) : (
          text
        ),
      )}
    </p>
  )
})
