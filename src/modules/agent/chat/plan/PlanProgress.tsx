import { observer } from 'mobx-react-lite'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import type { AgentChatController } from '../AgentChatController'
import styles from './PlanProgress.module.css'

/** A line under the page's bar while the agent makes a plan or carries one out. */
export const PlanProgress = observer(function PlanProgress({ chat }: { chat: AgentChatController }) {
  const { turn } = chat
  if (!turn?.isRunning) return null
  if (turn.isPlanning)
    return (
      <div className={styles.planning} role="status">
        <ActivityIndicator size={16} />
        AI 正在分析任务，制定执行计划...
      </div>
    )
  if (!turn.plan) return null
  const { id, description, total } = turn.step
  return (
    <div className={styles.executing} role="status">
      <p>
        <ActivityIndicator size={16} />
        <span>
          {!description
            ? '正在执行计划...'
            : total > 0
              ? `执行步骤 ${id}/${total} — ${description}`
              : description}
        </span>
      </p>
      {total > 0 && (
        <small>
          <progress max={total} value={Math.min(id, total)} />
          {id} / {total} 步已完成
        </small>
      )}
    </div>
  )
})
