import type { ReactNode } from 'react'
import { type OrderButton, orderButtonTexts } from '../actions/orderButtons'
import styles from './OrderListItem.module.css'

interface Props {
  orderNo: string
  status: string
  /** Its lines, each as a `OrderProductRow`. */
  children: ReactNode
  /** As one of the texts of `amounts.ts`; without it nothing is said of what was paid. */
  payAmount?: string
  buttons?: readonly OrderButton[]
  onButtonClick?: (button: OrderButton) => void
}

const STRONG: readonly OrderButton[] = ['evaluate', 'receive']

/** An order, or a return, in a list. */
export function OrderListItem(props: Props) {
  const { orderNo, status, children, payAmount, buttons = [], onButtonClick } = props
  return (
    <article className={styles.order}>
      <div className={styles.card}>
        <header>
          <span>订单号：{orderNo}</span>
          <span className={styles.status}>{status}</span>
        </header>
        <div className={styles.lines}>{children}</div>
        {payAmount && (
          <p className={styles.paid}>
            实付款 <b>¥</b>
            {payAmount}
          </p>
        )}
        {buttons.length > 0 && (
          <footer>
            {buttons.map((button) => (
              <button
                key={button}
                type="button"
                data-strong={STRONG.includes(button) ? '' : undefined}
                onClick={() => onButtonClick?.(button)}
              >
                {orderButtonTexts[button]}
              </button>
            ))}
          </footer>
        )}
      </div>
    </article>
  )
}
