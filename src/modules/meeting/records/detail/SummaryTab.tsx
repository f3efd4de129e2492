import { observer } from 'mobx-react-lite'
import type { MeetingSummary } from '@/api/records/meeting/MeetingSummary'
import { actionItemText } from '@/api/records/meeting/summaryTexts'
import { LoadedView } from '@/core/views/LoadedView'
import { retries } from '@/design/refresh/retries'
import { Skeleton } from '@/design/state/Skeleton'
import { useController } from '@/platform/registry'
import { NothingHere } from '../NothingHere'
import { MeetingRecordDetailController } from './MeetingRecordDetailController'
import styles from './SummaryTab.module.css'

/** The summary of the meeting. */
export const SummaryTab = observer(function SummaryTab() {
  const { summary } = useController(MeetingRecordDetailController)
  return (
    <div className={styles.summary}>
      <LoadedView of={summary} waiting={<Waiting />} onRetry={() => retries.tell()}>
        {({ found }) => (found ? <Summary summary={found} /> : <NothingHere>AI总结尚未生成</NothingHere>)}
      </LoadedView>
    </div>
  )
})

function Summary({ summary }: { summary: MeetingSummary }) {
  const { overview, participants, topics, decisions, actionItems, transcriptSummary } = summary
  const fields = [
    ['会议主题', overview],
    ['参会人', participants.join('、')],
    ['会议摘要', topics.map(({ title, detail }) => (detail ? `${title}：${detail}` : title)).join('\n')],
    ['决议', decisions.map((decision) => `• ${decision}`).join('\n')],
    ['待办事项', actionItems.map(actionItemText).join('\n')],
  ]
  return (
    <>
      <dl className={styles.fields}>
        {fields.map(
          ([label, value]) =>
            value && (
              <div key={label}>
                <dt>{label}：</dt>
                <dd>{value}</dd>
              </div>
            ),
        )}
      </dl>
      {transcriptSummary && <p className={styles.transcript}>{transcriptSummary}</p>}
    </>
  )
}

const Waiting = () => (
  <div className={styles.fields} role="status" aria-label="加载中">
    {Array.from({ length: 4 }, (_, row) => (
      <div key={row}>
        <Skeleton width={60} height={16} />
        <Skeleton height={16} className={styles.value} />
      </div>
    ))}
  </div>
)
