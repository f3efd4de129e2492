import { observer } from 'mobx-react-lite'
import type { AfterSalesCase } from '@/api/records/order/AfterSalesCase'
import { plainAmount } from '@/core/prices/amounts'
import { timeText } from '@/core/texts/dates'
import { useController } from '@/platform/registry'
import { XFormBanner } from '@/x_app_design/form/XFormBanner'
import { XFormColumn } from '@/x_app_design/form/XFormColumn'
import { XDivider } from '@/x_app_design/text/XDivider'
import { AfsLines } from '../views/AfsLines'
import { CopyButton } from '../views/CopyButton'
import { RefundDetailController } from './RefundDetailController'

/** What is given back, for which money and why. */
export const CaseCard = observer(function CaseCard({ afs }: { afs: AfterSalesCase }) {
  const { afsReasonName, refundAmount } = useController(RefundDetailController)
  return (
    <XFormColumn gap={15}>
      <AfsLines lines={afs.itemList} times="x" />
      <XDivider />
      <XFormBanner title="退货原因" value={afsReasonName} />
      <XFormBanner title="退款金额" value={`¥${plainAmount(refundAmount)}`} />
      <XFormBanner title="申请时间" value={timeText(afs.createTime)} />
      <XFormBanner title="退款编号" value={afs.id} trailing={<CopyButton text={afs.id}>·复制</CopyButton>} />
    </XFormColumn>
  )
})
