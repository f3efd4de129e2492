/*
 * Draws one tool call as a card that unfolds to its input and its result. The head shows how the
 * call went: a spinner while the result is awaited, then a mark for success or failure.
 */
import { ChevronDown, ChevronUp, CircleCheck, CircleX, Settings } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { Icon } from '@/design/icon/Icon'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import type { ToolCall } from '../ChatBubble'
import styles from './ToolCallCard.module.css'

interface Props {
  call: ToolCall
  /** True while the answer that the tool call belongs to is still arriving. */
  isStreaming: boolean
}

/**
 * A result of null means that the tool hasn't answered, while an empty string is an answer and
 * gets its mark, hence the comparisons with null. If the answer ended before the result came,
 * `isStreaming` is false and the card shows neither spinner nor mark.
 */
export const ToolCallCard = observer(function ToolCallCard({ call, isStreaming }: Props) {
  const { name, input, result, isError, isExpanded } = call
  return (
    <button
      type="button"
      className={styles.card}
      aria-expanded={isExpanded}
      onClick={() => {
        call.isExpanded = !isExpanded
      }}
    >
      <span className={styles.head}>
        <Icon of={Settings} size={16} />
        <b>{name}</b>
        {result !== null ? (
          <span className={isError ? styles.failed : styles.done}>
            <Icon of={isError ? CircleX : CircleCheck} size={16} />
          </span>
        ) : (
          isStreaming && <ActivityIndicator size={16} />
        )}
        <Icon of={isExpanded ? ChevronUp : ChevronDown} size={16} />
      </span>
      {isExpanded && (
        <span className={styles.details}>
          {input && <CodeBlock label="输入" text={input} />}
          {result !== null && (
            <CodeBlock label={isError ? '错误' : '输出'} text={result} look={isError ? 'failed' : 'done'} />
          )}
        </span>
      )}
    </button>
  )
})

/**
 * The limit for each block: 500 characters show whole, while 501 show as the first 500 and "...".
 * Only the display is cut; the call keeps its full text.
 */
const MAX_CHARACTERS = 500

const CodeBlock = ({ label, text, look }: { label: string; text: string; look?: 'failed' | 'done' }) => (
  <span className={styles.code} data-look={look}>
    <small>{label}</small>
    <code>{text.length > MAX_CHARACTERS ? `${text.slice(0, MAX_CHARACTERS)}...` : text}</code>
  </span>
)
