import { observer } from 'mobx-react-lite'
import type { RowProps } from '../RowProps'
import styles from './LocatedMark.module.css'

/** The light behind the message to which the list has just moved, so that the user finds it. */
export const LocatedMark = observer(function LocatedMark({ chat, message }: RowProps) {
  const { messageController } = chat
  if (messageController.locatedID !== message.clientMsgID) return null
  const end = () => {
    messageController.locatedID = null
  }
  return <span className={styles.mark} onAnimationEnd={end} />
})
