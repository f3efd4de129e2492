import { observer } from 'mobx-react-lite'
import type { AfterSalesCase, RefundStatus } from '@/api/records/order/AfterSalesCase'
import { plainAmount, pointsText } from '@/core/prices/amounts'
import { Card } from '@/design/form/Card'
import { FormRow } from '@/design/form/FormRow'
import { ProgressSteps } from '@/design/form/ProgressSteps'
import { clock } from '@/platform/time/clock'
import { lengthText } from '@/platform/time/lengthText'
import { readTime } from '@/platform/time/readTime'
import { OutcomeView } from '../views/OutcomeView'
import styles from './CaseStatus.module.css'

const MAY_BE_REFUSED =
  '商家同意或者超时未处理，系统将退款给您。如果商家拒绝，您可以修改退款申请后再次发起，商家会重新处理。'

/** The notice that the buyer reads in each status. */
const notices: Partial<Record<RefundStatus, { title: string; text: string; countsDown?: true }>> = {
  WAIT_FOR_BUSINESS_APPROVED: { title: '您已成功发起退款申请，请耐心等待商家处理', text: MAY_BE_REFUSED },
  WAIT_FOR_RETURN: {
    title: '商家已同意退货申请，请尽快退货',
    text: '未与商家协商一致，请勿使用到付或平邮，以免商家拒签货物交易的钱款还在澄岸拾穗中间账户，确保您的资金安全请填写真实的退货物流信息，预期未填写，退货申请将关闭',
  },
  WAIT_FOR_BUSINESS_RECEIPT: {
    title: '请等待商家收货并退款',
    text: '如果商家收到货并验货无误，将退款给您',
    countsDown: true,
  },
}

/**
 * The steps of a refund. `reaches` names the statuses that complete each step; the first one is complete from the
 * beginning.
 */
const refund = {
  steps: ['提交申请', '商家处理', '退款完成'],
  reaches: ['WAIT_FOR_BUSINESS_APPROVED', 'SUCCESS', 'CLOSE'],
}
const returnAndRefund = {
  steps: ['提交申请', '商家处理', '寄回商品', '商家退款', '退款完成'],
  reaches: ['WAIT_FOR_BUSINESS_APPROVED', 'WAIT_FOR_RETURN', 'WAIT_FOR_BUSINESS_RECEIPT', 'SUCCESS'],
}

/** Shows how far a refund or return is. */
export function CaseStatus({ afs }: { afs: AfterSalesCase }) {
  const { status, type, successTime, closeTime, applyOperateAmount, deadline, itemList } = afs
  if (status === 'SUCCESS') {
    const points = itemList.reduce((sum, { refundIntegral }) => sum + refundIntegral, 0)
    return (
      <>
        <OutcomeView picture="success" title="退款成功" hint={successTime} />
        <Card gap={15}>
          <FormRow title="退款总金额" value={`¥${plainAmount(applyOperateAmount)}`} />
          {points > 0 && <FormRow title="退还积分" value={pointsText(points)} />}
        </Card>
      </>
    )
  }
  if (status === 'CLOSE') {
    return (
      <>
        <OutcomeView picture="closed" title="退款关闭" hint={closeTime} />
        <Card className={styles.text}>{MAY_BE_REFUSED}</Card>
      </>
    )
  }
  const notice = notices[status]
  if (!notice) return null
  const { steps, reaches } = type === 'REFUND' ? refund : returnAndRefund
  return (
    <Card className={styles.card}>
      <ProgressSteps steps={steps} current={reaches.indexOf(status) + 1} />
      <h2 className={styles.title}>
        <span>{notice.title}</span>
        {notice.countsDown && <Countdown end={readTime(deadline)} />}
      </h2>
      <p className={styles.text}>{notice.text}</p>
    </Card>
  )
}

const Countdown = observer(function Countdown({ end }: { end: number }) {
  return <b>还剩{lengthText((end - clock.now) / 1000, 'd天h时mm分ss秒')}</b>
})
