import { ChevronRight, ShoppingCart } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { Icon } from '@/design/icon/Icon'
import { useController } from '@/platform/registry'
import { orderActions } from '../actions/orderActions'
import { OrderDestination } from '../views/OrderDestination'
import styles from './DeliveryCard.module.css'
import { OrderDetailController } from './OrderDetailController'

/** The delivery address, and the latest news of the parcel. */
export const DeliveryCard = observer(function DeliveryCard() {
  const controller = useController(OrderDetailController)
  const { region, address, name, mobile } = controller.order!.delivery
  return (
    <OrderDestination
      header={controller.hasParcelNews && <Parcel />}
      address={`${region} ${address}`}
      receiver={`${name} ${maskedPhone(mobile)}`}
      onEdit={controller.mayEditAddress ? () => controller.editAddress() : undefined}
    />
  )
})

const Parcel = observer(function Parcel() {
  const order = useController(OrderDetailController).order!
  const { status, context } = order.queryTrackData
  return (
    <button type="button" className={styles.parcel} onClick={() => orderActions.track(order)}>
      <Icon of={ShoppingCart} size={13} />
      {status && <b>{status}</b>}
      <span>{context}</span>
      <Icon of={ChevronRight} size={12} />
    </button>
  )
})

const maskedPhone = (phone: string) => phone.replace(/(\d{3})\d{4}(\d{4})/g, '$1****$2')
