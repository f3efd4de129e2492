import { observer } from 'mobx-react-lite'
import type { AfterSalesCase } from '@/api/records/order/AfterSalesCase'
import { plainAmount } from '@/core/prices/amounts'
import { timeText } from '@/core/texts/dates'
import { Card } from '@/design/form/Card'
import { FormRow } from '@/design/form/FormRow'
import { Divider } from '@/design/text/Divider'
import { useController } from '@/platform/registry'
import { CaseLines } from '../views/CaseLines'
import { CopyButton } from '../views/CopyButton'
import { RefundDetailController } from './RefundDetailController'

/** The goods, the amount and the reason of a refund or return. */
export const CaseCard = observer(function CaseCard({ afs }: { afs: AfterSalesCase }) {
  const { afsReasonName, refundAmount } = useController(RefundDetailController)
  return (
    <Card gap={15}>
      <CaseLines lines={afs.itemList} times="x" />
      <Divider />
      <FormRow title="退货原因" value={afsReasonName} />
      <FormRow title="退款金额" value={`¥${plainAmount(refundAmount)}`} />
      <FormRow title="申请时间" value={timeText(afs.createTime)} />
      <FormRow title="退款编号" value={afs.id} trailing={<CopyButton text={afs.id}>·复制</CopyButton>} />
    </Card>
  )
})
