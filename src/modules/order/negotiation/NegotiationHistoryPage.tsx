import { observer } from 'mobx-react-lite'
import { Apis } from '@/api/Apis'
import type { NegotiationHistory } from '@/api/records/order/AfsVO'
import { timeText } from '@/core/common/texts'
import { LoadedView } from '@/core/views/LoadedView'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { definePage, StackEntry } from '@/platform/navigation'
import { find, lazyPut, useController } from '@/platform/registry'
import { XFormColumn } from '@/x_app_design/form/XFormColumn'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { Loaded } from '@/x_app_design/refresh/Loaded'
import { ListSkeleton } from '@/x_app_design/state/ListSkeleton'
import { XDivider } from '@/x_app_design/text/XDivider'
import styles from './NegotiationHistoryPage.module.css'

/** What buyer, seller and platform said about the refunds and returns of an order. */
class NegotiationHistoryController {
  readonly record = new Loaded(
    (options) => Apis.afsInfoNegotiateHistory({ orderId: this.orderId }, options),
    find(StackEntry).signal,
  )

  constructor(private readonly orderId: string) {}

  onInit() {
    void this.record.reload()
  }
}

const NegotiationHistoryPage = observer(function NegotiationHistoryPage() {
  const { record } = useController(NegotiationHistoryController)
  return (
    <PageFrame title="协商历史" padding={[6, 12, 20, 12]}>
      <LoadedView of={record} waiting={<ListSkeleton rows={3} picture={20} />}>
        {(entries) => (
          <div className={styles.entries}>
            {entries.map((entry) => (
              <Entry key={entry.id} entry={entry} />
            ))}
          </div>
        )}
      </LoadedView>
    </PageFrame>
  )
})

const Entry = ({ entry: { userAvatarUrl, userName, createTime, info } }: { entry: NegotiationHistory }) => (
  <XFormColumn className={styles.entry}>
    <header>
      <NetworkPicture src={userAvatarUrl} className={styles.avatar} />
      <b>{userName}</b>
      <time>{timeText(createTime)}</time>
    </header>
    <XDivider />
    <p>{info}</p>
  </XFormColumn>
)

export default definePage<'/order/refund_detail/negotiation'>({
  bind: (orderId) => lazyPut(NegotiationHistoryController, () => new NegotiationHistoryController(orderId)),
  view: NegotiationHistoryPage,
})
