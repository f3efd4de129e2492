import type { ReactNode } from 'react'
import { type OrderButton, orderButtonTexts } from '../actions/orderButtons'
import styles from './OrderListItem.module.css'

interface Props {
  orderNo: string
  status: string
  /** The lines of the order, each as an `OrderProductRow`. */
  children: ReactNode
  /**
   * The paid amount as text, made with a function of `amounts.ts`. Without it the line about the amount is left out.
   */
  payAmount?: string
  buttons?: readonly OrderButton[]
  onButtonClick?: (button: OrderButton) => void
}

const STRONG: readonly OrderButton[] = ['evaluate', 'receive']

/** An order, or a refund or return, in a list. */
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
