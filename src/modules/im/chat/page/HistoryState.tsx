import { observer } from 'mobx-react-lite'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import type { ChatMessageController } from '../messages/ChatMessageController'
import styles from './HistoryState.module.css'

/** Tells above the oldest message that older ones are being loaded, or couldn't be. The messages don't move for it. */
export const HistoryState = observer(function HistoryState({
  controller,
}: {
  controller: ChatMessageController
}) {
  if (controller.hasLoadFailed)
    return (
      <button type="button" className={styles.failed} onClick={() => controller.load()}>
        消息加载失败，点击重试
      </button>
    )
  if (!controller.isLoadingOlder || controller.isInitialLoading) return null
  return (
    <div className={styles.loading} role="status" aria-label="加载中">
      <ActivityIndicator />
    </div>
  )
})
