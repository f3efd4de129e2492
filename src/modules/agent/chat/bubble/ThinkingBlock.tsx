/*
 * Shows the agent's thinking as a button that switches between its first 60 characters and the
 * whole text, and shows nothing while there is none.
 */
import { ChevronDown, ChevronUp } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { Icon } from '@/design/icon/Icon'
import { useEachFrame } from '@/platform/state/useEachFrame'
import type { ChatBubble } from '../ChatBubble'
import styles from './ThinkingBlock.module.css'

export const ThinkingBlock = observer(function ThinkingBlock({ bubble }: { bubble: ChatBubble }) {
  const { isThinkingExpanded: isExpanded } = bubble
  // Must stay above the early return, because React needs the same hooks on each render.
  const thinking = useEachFrame(() => bubble.thinking)
  if (!thinking) return null
  return (
    <button
      type="button"
      className={styles.block}
      aria-expanded={isExpanded}
      onClick={() => {
        // Kept in the bubble, so the choice outlasts this component.
        bubble.isThinkingExpanded = !isExpanded
      }}
    >
      <span className={styles.head}>
        <Icon of={isExpanded ? ChevronUp : ChevronDown} size={16} />
        深度思考
        {!isExpanded && <small>{thinking.slice(0, 60)}</small>}
      </span>
      {isExpanded && <span className={styles.whole}>{thinking}</span>}
    </button>
  )
})
