import { observer } from 'mobx-react-lite'
import { noticeParts } from '@/modules/im/messages/noticeParts'
import { imEngine } from '@/platform/im_engine'
import { ContentType } from '@/platform/im_engine/codes'
import { viewUserInfo } from '../../actions/taps'
import type { RowProps } from '../RowProps'
import styles from './ChatHintTextView.module.css'
import { customHint } from './customHint'
import { RevokedHint } from './RevokedHint'

/** A line in the middle of the chat that tells what happened. It is empty for a kind that this version doesn't know. */
export const ChatHintTextView = (row: RowProps) => (
  <p className={styles.hint}>
    <Words {...row} />
  </p>
)

/** A tap on a name opens the person's profile. */
const Words = observer(function Words({ chat, message }: RowProps) {
  if (message.contentType === ContentType.revoked) return <RevokedHint chat={chat} message={message} />
  if (message.contentType === ContentType.custom) return customHint({ chat, message })

  const { known } = chat.people
  const me = imEngine.userID
  return noticeParts(message, me)?.map(({ text, member }, at) =>
    member ? (
      <button key={at} type="button" onClick={() => viewUserInfo(chat, member)}>
        {(member.userID !== me && known.get(member.userID)?.nickname) || text}
      </button>
    ) : (
      text
    ),
  )
})
