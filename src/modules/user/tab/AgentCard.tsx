/*
 * Draws one large button that introduces the AI assistant and opens its page. It keeps no state
 * and leaves any question of login to others.
 */
import { Bot, ChevronRight } from 'lucide-react'
import { Icon } from '@/design/icon/Icon'
import { nav } from '@/platform/navigation'
import styles from './AgentCard.module.css'

export const AgentCard = () => (
  <button type="button" className={styles.card} onClick={() => nav.to('/agent/index')}>
    <span className={styles.badge}>
      <Icon of={Bot} size={24} />
    </span>
    <span className={styles.text}>
      <strong>AI 澄岫助手</strong>
      搜索、答疑、智能对话，随时为你服务
    </span>
    <Icon of={ChevronRight} size={18} />
  </button>
)
