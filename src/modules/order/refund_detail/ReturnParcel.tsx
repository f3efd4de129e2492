import type { AfterSalesCase } from '@/api/records/order/AfterSalesCase'
import { Card } from '@/design/form/Card'
import { FormRow } from '@/design/form/FormRow'
import { Divider } from '@/design/text/Divider'
import { nav } from '@/platform/navigation'
import styles from './ReturnParcel.module.css'

/** The parcel with which the goods are returned. */
export function ReturnParcel({ afs }: { afs: AfterSalesCase }) {
  const { type, status, logisticsCompanyName, logisticsCode, queryTrackData } = afs
  // A refund or return may be closed before the goods were sent.
  if (type === 'REFUND' || status === 'SUCCESS' || !logisticsCode) return null
  return (
    <Card gap={10} className={styles.parcel}>
      <h2>{`退货物流：${logisticsCompanyName} (${logisticsCode})`}</h2>
      <p>{queryTrackData.context || '暂时还没有物流信息'}</p>
      <Divider />
      <p>如果商家拒绝退款，需要您修改退货申请如果商家超时未处理，将自动退款给您</p>
    </Card>
  )
}

/** Leads to the messages about the refund or return. */
export const Negotiation = ({ orderId }: { orderId: string }) => (
  <Card>
    <FormRow title="协商历史" arrow onPress={() => nav.to('/order/refund_detail/negotiation', orderId)} />
  </Card>
)
