/*
 * Lays a finished summary out in titled sections, from which the user can copy the whole text or
 * ask for a new one. `show` hands the summary to `Dialog`, which only reads it and leaves out the
 * sections whose lists are empty. Copying goes through `toPlainText`, not through what is on the
 * screen, so a change to the layout does not change the copied text.
 */
import { CalendarClock, Copy, RefreshCw, Sparkles, User, X } from 'lucide-react'
import type { ReactNode } from 'react'
import type { MeetingSummary } from '@/api/records/meeting/MeetingSummary'
import { generatedTimeText, toPlainText } from '@/api/records/meeting/summaryTexts'
import { GradientButton } from '@/design/button/GradientButton'
import { Icon } from '@/design/icon/Icon'
import { showSnackbar } from '@/design/overlay/showSnackbar'
import { clipboard } from '@/platform/clipboard'
import { nav } from '@/platform/navigation'
import styles from './MeetingSummaryDialog.module.css'

interface Options {
  /** Asks the server for a new summary. If it is set, the dialog has a button for it. */
  onRegenerate?: () => void
}

/** Shows the summary of a meeting that the AI has written. */
export const MeetingSummaryDialog = {
  // The options may be left out altogether, and then the footer has only the button for copying.
  // Wrapping `close` keeps the click event from being passed to it as an argument.
  show: (summary: MeetingSummary, { onRegenerate }: Options = {}) =>
    nav.show<void>((close) => (
      <Dialog summary={summary} onRegenerate={onRegenerate} onClose={() => close()} />
    )),
}

/**
 * `onClose` takes nothing, as the dialog has no answer to give.
 */
interface Props extends Options {
  summary: MeetingSummary
  onClose: () => void
}

/**
 * The button for a new summary calls `onRegenerate` and does not close the dialog. What is shown
 * stays the summary given to `show`, so the caller decides what becomes of it. The lists use
 * positions as keys: two decisions or names may read the same, and the rows keep no state that
 * could end up at the wrong entry.
 */
function Dialog({ summary, onRegenerate, onClose }: Props) {
  const { overview, topics, decisions, actionItems, participants } = summary
  // If this is empty, the whole line under the title goes, and the number of participants with it.
  // That number still stands in the title of the last section, unless nobody is listed.
  const time = generatedTimeText(summary)
  return (
    <div className={styles.dialog}>
      <header>
        <Icon of={Sparkles} size={20} className={styles.sparkles} />
        <div>
          <h2>会议AI总结</h2>
          {time && (
            <small>
              {time} · {participants.length}人参会
            </small>
          )}
        </div>
        <button type="button" aria-label="关闭" onClick={onClose}>
          <Icon of={X} size={20} />
        </button>
      </header>
      <div className={styles.content} data-selectable>
        <Section title="整体概要">
          <p>{overview || '暂无概要'}</p>
        </Section>
        {topics.length > 0 && (
          <Section title="讨论议题">
            {topics.map(({ title, detail }, at) => (
              <div key={at}>
                <b>
                  {at + 1}. {title}
                </b>
                {detail && <p className={styles.detail}>{detail}</p>}
              </div>
            ))}
          </Section>
        )}
        {decisions.length > 0 && (
          <Section title="决议">
            {decisions.map((decision, at) => (
              <p key={at}>• {decision}</p>
            ))}
          </Section>
        )}
        {actionItems.length > 0 && (
          <Section title="待办事项">
            {actionItems.map(({ task, assignee, deadline }, at) => (
              <div key={at}>
                {at + 1}. {task}
                <p className={styles.detail}>
                  <Icon of={User} size={12} />
                  {assignee || '未指派'}
                  <Icon of={CalendarClock} size={12} />
                  {deadline || '无截止'}
                </p>
              </div>
            ))}
          </Section>
        )}
        {participants.length > 0 && (
          <Section title={`参会人（${participants.length}人）`}>
            <div className={styles.names}>
              {participants.map((name, at) => (
                <span key={at}>{name}</span>
              ))}
            </div>
          </Section>
        )}
      </div>
      <footer>
        <button type="button" className={styles.copy} onClick={() => copy(summary)}>
          <Icon of={Copy} size={16} />
          复制全文
        </button>
        {onRegenerate && (
          <GradientButton width={120} height={36} onPress={onRegenerate}>
            <Icon of={RefreshCw} size={16} />
            重新生成
          </GradientButton>
        )}
      </footer>
    </div>
  )
}

/**
 * It draws its title even around empty content. So `Dialog` checks each list before using it,
 * while the overview is always there and has a placeholder text instead.
 */
const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <section>
    <h3>{title}</h3>
    {children}
  </section>
)

async function copy(summary: MeetingSummary) {
  // Waiting comes first, so that the message appears only after the text has been written. If
  // writing throws, there is no message.
  await clipboard.write(toPlainText(summary))
  showSnackbar('提示', '总结已复制到剪贴板')
}
