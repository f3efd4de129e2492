import { ChevronsDown } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { Icon } from '@/x_app_design/icon/Icon'
import type { ChatMessageLogic } from '../messages/ChatMessageLogic'
import styles from './NewMessagesButton.module.css'

/** Leads down to what has come while the user was reading older messages. */
export const NewMessagesButton = observer(function NewMessagesButton({ logic }: { logic: ChatMessageLogic }) {
  if (logic.newMessageCount === 0) return null
  return (
    <button type="button" className={styles.button} onClick={() => logic.scrollBottom()}>
      <Icon of={ChevronsDown} size={14} />
      {logic.newMessageCount}条新消息
    </button>
  )
})
