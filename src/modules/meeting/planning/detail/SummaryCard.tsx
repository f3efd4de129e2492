import { Hourglass, Sparkles } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { Card } from '@/design/form/Card'
import { FormRow } from '@/design/form/FormRow'
import { Icon } from '@/design/icon/Icon'
import { Skeleton } from '@/design/state/Skeleton'
import { useController } from '@/platform/registry'
import { MeetingDetailController } from './MeetingDetailController'
import styles from './SummaryCard.module.css'

/** The summary of an ended meeting. */
export const SummaryCard = observer(function SummaryCard() {
  const controller = useController(MeetingDetailController)
  const { isRegeneratingSummary } = controller
  const { value, failure } = controller.summary
  const summary = value?.found
  const isKnown = value !== null || failure !== null
  const hasFailed = value === null && failure !== null
  const canOpen = Boolean(summary) && !isRegeneratingSummary
  const act = hasFailed
    ? () => controller.summary.reload()
    : canOpen
      ? () => controller.showSummaryDialog()
      : undefined
  const colour = isRegeneratingSummary ? '#fb0' : summary ? '#4a90d9' : '#ccc'
  return (
    <Card gap={8}>
      <FormRow
        title="AI会议总结"
        leading={
          <span className={styles.icon} style={{ color: colour }}>
            <Icon of={isRegeneratingSummary ? Hourglass : Sparkles} size={20} />
          </span>
        }
        arrow={canOpen}
        onPress={act}
      />
      {isKnown ? (
        <p className={styles.line} onClick={act}>
          {isRegeneratingSummary
            ? '总结生成中，请稍后刷新查看...'
            : hasFailed
              ? '加载失败，点击重试'
              : summaryLine(summary?.overview)}
        </p>
      ) : (
        <Skeleton height={16} />
      )}
    </Card>
  )
})

function summaryLine(overview?: string): string {
  if (overview === undefined) return '暂无总结'
  const characters = [...overview]
  if (characters.length > 40) return `${characters.slice(0, 40).join('')}...`
  return overview || '点击查看会议总结'
}
