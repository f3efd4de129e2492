/*
 * Draws one chat message according to its speaker and to how much of it has arrived. A message
 * that is just a voice recording becomes a voice bubble. Otherwise attachments come first, then
 * the agent's thinking and tool calls, and last a single text area: the content, or else the
 * notice, or else the typing indicator.
 */
import { observer } from 'mobx-react-lite'
import { GrowingMarkdown } from '@/design/markdown/GrowingMarkdown'
import { FaultBoundary } from '@/platform/navigation/FaultBoundary'
import { useEachFrame } from '@/platform/state/useEachFrame'
import type { ChatBubble } from '../ChatBubble'
import styles from './AgentChatBubble.module.css'
import { AgentPicture } from './AgentPicture'
import { AttachmentsView, VoiceView } from './AttachmentsView'
import { ThinkingBlock } from './ThinkingBlock'
import { ToolCallCard } from './ToolCallCard'

export const AgentChatBubble = observer(function AgentChatBubble({ bubble }: { bubble: ChatBubble }) {
  // `hasContent` and `isWide` are computed, so text added to an agent's answer redraws this
  // component only when one of them flips. Reading `bubble.content` here for the agent would
  // redraw the tool cards with each piece of text; `Answer` reads it instead.
  const { speaker, attachments, toolCalls, notice, hasContent, isWide } = bubble
  if (bubble.isVoice) return <VoiceView voice={attachments[0]!} speaker={speaker} />
  return (
    <div className={styles.bubble} data-speaker={speaker}>
      {attachments.length > 0 && <AttachmentsView attachments={attachments} />}
      {speaker === 'agent' && (
        <>
          <ThinkingBlock bubble={bubble} />
          {toolCalls.map((call) => (
            <ToolCallCard key={call.id} call={call} isStreaming={bubble.isStreaming} />
          ))}
        </>
      )}
      {hasContent ? (
        <div className={styles.text} data-copies={bubble.uuid} data-wide={isWide || undefined}>
          {speaker === 'user' ? <p data-selectable>{bubble.content}</p> : <Answer bubble={bubble} />}
        </div>
      ) : notice ? (
        <div className={styles.text}>{notice}</div>
      ) : (
        bubble.isThinking && (
          <div className={styles.text}>
            <AgentTypingIndicator />
          </div>
        )
      )}
    </div>
  )
})

function Answer({ bubble }: { bubble: ChatBubble }) {
  // This component is no observer, so it follows the stream through this hook. Reading `content`
  // and `end` together keeps the text and its state from the same moment.
  const { content, end } = useEachFrame(() => ({ content: bubble.content, end: bubble.end }))
  return (
    // If a text can't be drawn as Markdown, its source shows, and the other messages stay.
    <FaultBoundary fallback={() => <p className={styles.plain}>{content}</p>}>
      <GrowingMarkdown end={end} picture={AgentPicture}>
        {content}
      </GrowingMarkdown>
    </FaultBoundary>
  )
}

const AgentTypingIndicator = () => (
  <span className={styles.typing} role="status" aria-label="正在输入">
    <i />
    <i />
    <i />
  </span>
)
