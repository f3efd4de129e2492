import { Check, ListChecks, Play, RefreshCw, X } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { Icon } from '@/design/icon/Icon'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import styles from './AgentPlanCard.module.css'
import type { PlanBubble, PlanStep } from './PlanBubble'

interface Props {
  plan: PlanBubble
  /** Whether the user can still decide about the plan. */
  isCurrent: boolean
  onApprove: () => void
  onReject: () => void
}

export const AgentPlanCard = observer(function AgentPlanCard(props: Props) {
  const { plan, isCurrent, onApprove, onReject } = props
  const { objective, steps, isExecuting } = plan
  return (
    <section className={styles.card} aria-label="执行计划">
      <header>
        <Icon of={ListChecks} size={18} />
        <b>AI 已生成执行计划</b>
        {steps.length > 0 && <small>共 {steps.length} 步</small>}
      </header>
      {objective && <p className={styles.objective}>{objective}</p>}
      {steps.length > 0 ? (
        <ol>
          {steps.map((step, at) => (
            <StepRow key={at} step={step} />
          ))}
        </ol>
      ) : (
        <p className={styles.objective}>正在生成计划...</p>
      )}
      {isCurrent && (
        <footer>
          {isExecuting ? (
            <span>
              <ActivityIndicator size={16} />
              正在按计划执行...
            </span>
          ) : (
            <>
              <button type="button" onClick={onReject}>
                拒绝
              </button>
              <button type="button" onClick={onApprove}>
                <Icon of={Play} size={14} filled />
                开始执行
              </button>
            </>
          )}
        </footer>
      )}
    </section>
  )
})

const GLYPHS: Record<string, typeof Check | undefined> = {
  completed: Check,
  failed: X,
  in_progress: RefreshCw,
}

const StepRow = observer(function StepRow({ step }: { step: PlanStep }) {
  const { id, description, status } = step
  const glyph = GLYPHS[status]
  return (
    <li data-status={status}>
      <i>{glyph ? <Icon of={glyph} size={12} weight={3} /> : id}</i>
      {description}
    </li>
  )
})
