import type { PricedOrder } from '@/api/records/order/PricedOrder'
import { pointsText, trimmedAmount } from '@/core/prices/amounts'
import { SheetFrame } from '@/design/dialog/SheetFrame'
import { Radio } from '@/design/form/Radio'
import { nav } from '@/platform/navigation'
import styles from './PointsDialog.module.css'

interface Props {
  order: PricedOrder
  useIntegral: boolean
  onClose: (choice: boolean) => void
}

/** Asks whether to pay a part of the order with points. */
export const PointsDialog = {
  /** Answers the choice; undefined if the dialog was closed without one. */
  show: (order: PricedOrder, useIntegral: boolean): Promise<boolean | undefined> =>
    nav.show<boolean>((close) => <Sheet order={order} useIntegral={useIntegral} onClose={close} />, {
      kind: 'sheet',
    }),
}

function Sheet({ order, useIntegral, onClose }: Props) {
  const isUsable = order.maxDeductAmount > 0
  const options = [
    {
      choice: true,
      title: '使用积分抵扣',
      subtitle: isUsable ? subtitleOfUse(order) : '本单暂无可抵扣的积分',
    },
    { choice: false, title: '不使用积分', subtitle: '本单将按现金全额支付' },
  ]
  return (
    <SheetFrame title="积分抵扣">
      {options.map(({ choice, title, subtitle }) => (
        <button
          key={title}
          type="button"
          className={styles.option}
          aria-pressed={choice === useIntegral}
          disabled={choice && !isUsable}
          onClick={() => onClose(choice)}
        >
          <span>
            <b>{title}</b>
            {subtitle}
          </span>
          <Radio selected={choice === useIntegral} />
        </button>
      ))}
    </SheetFrame>
  )
}

function subtitleOfUse(order: PricedOrder): string {
  const { availableIntegral, maxUseIntegral, maxDeductAmount, zeroPayableIfUseIntegral } = order
  const deduction = `使用${pointsText(maxUseIntegral)}积分抵¥${trimmedAmount(maxDeductAmount)}`
  const end = zeroPayableIfUseIntegral ? '，全额抵扣无需现金' : ''
  return `可用${pointsText(availableIntegral)}积分，${deduction}${end}`
}
