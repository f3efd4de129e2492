import { GradientButton } from '../button/GradientButton'
import content from '../pictures/empty/content_def.svg'
import data from '../pictures/empty/data_def.svg'
import imChatHistory from '../pictures/empty/empty_chat_history.svg'
import order from '../pictures/empty/order_def.svg'
import product from '../pictures/empty/product_def.svg'
import styles from './EmptyState.module.css'

const TYPES = {
  content: { title: '暂无相关内容', hint: '看看其他内容吧', picture: content },
  order: { title: '暂无订单', hint: '快去下单商品吧', picture: order },
  product: { title: '商品暂无数据', hint: '去看看其他商品', picture: product },
  data: { title: '暂无数据', hint: '', picture: data },
  failed: { title: '加载失败', hint: '', picture: content },
  imChatHistory: { title: '暂无内容', hint: '暂未找到相关内容哦', picture: imChatHistory },
}

export type EmptyKind = keyof typeof TYPES

interface Props {
  type: EmptyKind
  /** Replaces the hint of the type. */
  hint?: string
  /** Runs when the view's button is tapped. Without it there is no button. */
  onPress?: () => void
  buttonText?: string
  /** In units of the design; the view stands in its middle. */
  height?: number
}

/** What a list shows when there is nothing in it. */
export function EmptyState({ type, hint, onPress, buttonText = '立即登录', height = 600 }: Props) {
  const look = TYPES[type]
  return (
    <div className={styles.view} style={{ '--height': height }}>
      <img src={look.picture} alt="" />
      <p>{look.title}</p>
      <p>{hint || look.hint}</p>
      {onPress && (
        <GradientButton width={120} onPress={onPress} className={styles.button}>
          {buttonText}
        </GradientButton>
      )}
    </div>
  )
}
