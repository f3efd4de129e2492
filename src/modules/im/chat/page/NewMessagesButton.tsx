import { ChevronsDown } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { Icon } from '@/design/icon/Icon'
import type { ChatMessageController } from '../messages/ChatMessageController'
import styles from './NewMessagesButton.module.css'

/** Leads down to the messages that arrived while the user was reading older ones. */
export const NewMessagesButton = observer(function NewMessagesButton({
  controller,
}: {
  controller: ChatMessageController
}) {
  if (controller.newMessageCount === 0) return null
  return (
    <button type="button" className={styles.button} onClick={() => controller.scrollBottom()}>
      <Icon of={ChevronsDown} size={14} />
      {controller.newMessageCount}条新消息
    </button>
  )
})
