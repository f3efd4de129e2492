import { observer } from 'mobx-react-lite'
import type { NegotiationHistory } from '@/api/records/order/AfterSalesCase'
import { timeText } from '@/core/texts/dates'
import { LoadedView } from '@/core/views/LoadedView'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { Card } from '@/design/form/Card'
import { Cards } from '@/design/form/Cards'
import { PageFrame } from '@/design/page/PageFrame'
import { EmptyState } from '@/design/state/EmptyState'
import { ListSkeleton } from '@/design/state/ListSkeleton'
import { Divider } from '@/design/text/Divider'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { NegotiationHistoryController } from './NegotiationHistoryController'
import styles from './NegotiationHistoryPage.module.css'

const NegotiationHistoryPage = observer(function NegotiationHistoryPage() {
  const { record } = useController(NegotiationHistoryController)
  return (
    <PageFrame title="协商历史" padding={[6, 12, 20, 12]}>
      <LoadedView of={record} waiting={<ListSkeleton rows={3} picture={20} />}>
        {(entries) =>
          entries.length > 0 ? (
            <Cards>
              {entries.map((entry) => (
                <Entry key={entry.id} entry={entry} />
              ))}
            </Cards>
          ) : (
            <EmptyState type="data" />
          )
        }
      </LoadedView>
    </PageFrame>
  )
})

const Entry = ({ entry: { userAvatarUrl, userName, createTime, info } }: { entry: NegotiationHistory }) => (
  <Card gap={12} className={styles.entry}>
    <header>
      <NetworkPicture src={userAvatarUrl} className={styles.avatar} />
      <b>{userName}</b>
      <time>{timeText(createTime)}</time>
    </header>
    <Divider />
    <p>{info}</p>
  </Card>
)

export default definePage<'/order/refund_detail/negotiation'>({
  bind: (orderId) => lazyPut(NegotiationHistoryController, () => new NegotiationHistoryController(orderId)),
  view: NegotiationHistoryPage,
})
