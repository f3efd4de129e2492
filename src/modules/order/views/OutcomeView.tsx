import styles from './OutcomeView.module.css'
import closed from './order_close.svg'
import success from './order_success.svg'
import waits from './order_waits.svg'

const PICTURES = { success, waits, closed }

interface Props {
  picture: keyof typeof PICTURES
  title: string
  hint: string
}

/** The result of an order, an evaluation or a refund, at the head of its page. */
export const OutcomeView = ({ picture, title, hint }: Props) => (
  <div className={styles.outcome}>
    <img src={PICTURES[picture]} alt="" />
    <h2>{title}</h2>
    <p>{hint}</p>
  </div>
)
