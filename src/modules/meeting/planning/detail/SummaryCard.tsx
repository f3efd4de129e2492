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
  const {
    icon = Sparkles,
    colour = '#ccc',
    line,
    open,
    retry,
  } = shownOf(useController(MeetingDetailController))
  return (
    <Card gap={8}>
      <FormRow
        title="AI会议总结"
        leading={
          <span className={styles.icon} style={{ color: colour }}>
            <Icon of={icon} size={20} />
          </span>
        }
        arrow={open !== undefined}
        onPress={open ?? retry}
      />
      {line ? (
        <p className={styles.line} onClick={open ?? retry}>
          {line}
        </p>
      ) : (
        <Skeleton height={16} />
      )}
    </Card>
  )
})

interface Shown {
  icon?: typeof Sparkles
  colour?: string
  /** undefined while nothing is known yet. */
  line?: string
  /** What a tap does, if there is a summary, or if it didn't come. */
  open?: () => void
  retry?: () => void
}

function shownOf(controller: MeetingDetailController): Shown {
  const { summary, isRegeneratingSummary } = controller
  if (isRegeneratingSummary) return { icon: Hourglass, colour: '#fb0', line: '总结生成中，请稍后刷新查看...' }
  const overview = summary.value?.found?.overview
  if (overview !== undefined)
    return { colour: '#4a90d9', line: lineOf(overview), open: () => controller.showSummaryDialog() }
  if (summary.failure !== null) return { line: '加载失败，点击重试', retry: () => void summary.reload() }
  return { line: summary.value ? '暂无总结' : undefined }
}

function lineOf(overview: string): string {
  const characters = [...overview]
  if (characters.length > 40) return `${characters.slice(0, 40).join('')}...`
  return overview || '点击查看会议总结'
}
