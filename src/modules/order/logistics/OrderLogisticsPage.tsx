import { ChevronDown, Circle, CircleCheck, MapPin } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import type { Delivery } from '@/api/records/order/Delivery'
import type { ParcelEvent } from '@/api/records/order/ParcelTrack'
import { LoadedView } from '@/core/views/LoadedView'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { AppBar } from '@/design/bar/AppBar'
import { Card } from '@/design/form/Card'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import { ListSkeleton } from '@/design/state/ListSkeleton'
import { Divider } from '@/design/text/Divider'
import { PhoneLink } from '@/design/text/PhoneLink'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { CopyButton } from '../views/CopyButton'
import { ServiceButton } from '../views/ServiceButton'
import { OrderLogisticsController } from './OrderLogisticsController'
import styles from './OrderLogisticsPage.module.css'

const OrderLogisticsPage = observer(function OrderLogisticsPage() {
  const controller = useController(OrderLogisticsController)
  return (
    <PageFrame
      appBar={<AppBar title="物流详情" actions={<ServiceButton />} />}
      padding={[6, 12, 20, 12]}
      onRefresh={() => controller.load()}
    >
      <LoadedView of={controller.parcel} waiting={<ListSkeleton rows={4} picture={22} />}>
        {({ delivery, track }) => (
          <Card gap={15} className={styles.card}>
            <header className={styles.head}>
              <NetworkPicture src={controller.image} ring className={styles.picture} />
              <span>{`${controller.company}  ${track.nu}`}</span>
              {track.nu && <CopyButton text={track.nu}>复制</CopyButton>}
            </header>
            <Address delivery={delivery} />
            <Track entries={track.data} />
            <Divider height={20} indent={15} />
          </Card>
        )}
      </LoadedView>
    </PageFrame>
  )
})

const Address = ({ delivery: { region, address, name, mobile } }: { delivery: Delivery }) => (
  <div className={styles.address}>
    <Icon of={MapPin} size={16} />
    <div>
      <p>
        {region}
        {address}
      </p>
      <p>{`${name} ${mobile}`}</p>
    </div>
  </div>
)

const Track = observer(function Track({ entries }: { entries: ParcelEvent[] }) {
  const controller = useController(OrderLogisticsController)
  const { isExpanded } = controller
  return (
    <ol className={styles.track}>
      {(isExpanded ? entries : entries.slice(0, 1)).map((entry, i) => (
        <Entry key={i} entry={entry} />
      ))}
      <li>
        <button
          type="button"
          className={styles.toggle}
          aria-expanded={isExpanded}
          onClick={() => {
            controller.isExpanded = !isExpanded
          }}
        >
          <Icon of={Circle} size={15} />
          {isExpanded ? '收起全部物流明细' : '查看全部物流明细'}
          <Icon of={ChevronDown} size={20} />
        </button>
      </li>
    </ol>
  )
})

function Entry({ entry: { status, ftime, context } }: { entry: ParcelEvent }) {
  const isDelivered = status === '签收'
  return (
    <li data-delivered={isDelivered ? '' : undefined}>
      <h2>
        <Icon of={isDelivered ? CircleCheck : Circle} size={15} />
        {context && status}
      </h2>
      <p>
        {context && (
          <>
            <time>{ftime}</time>
            <PhoneLink>{context}</PhoneLink>
          </>
        )}
      </p>
    </li>
  )
}

export default definePage<'/order/logistics'>({
  bind: ({ orderId, image }) =>
    lazyPut(OrderLogisticsController, () => new OrderLogisticsController(orderId, image)),
  view: OrderLogisticsPage,
})
