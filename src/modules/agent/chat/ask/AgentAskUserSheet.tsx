/*
 * Shows the agent's questions in a sheet and resolves to true once the user submits. The answers
 * don't travel through that promise: each control writes straight into the `AskForm` that the
 * caller passed in, and the caller reads them there. Since the components observe the form, a
 * change redraws the chosen options and decides whether the submit button is enabled.
 */
import { CircleHelp } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import type { AskQuestion } from '@/api/records/agent/AskQuestion'
import { SheetFrame } from '@/design/dialog/SheetFrame'
import { GrowingField } from '@/design/form/GrowingField'
import { Icon } from '@/design/icon/Icon'
import { nav } from '@/platform/navigation'
import styles from './AgentAskUserSheet.module.css'
import type { AskForm } from './AskForm'

/** The agent's questions to the user. */
export const AgentAskUserSheet = {
  /** Answers whether the user has answered. The answers are in `form`. */
  show: (form: AskForm, signal: AbortSignal): Promise<boolean | undefined> =>
    nav.show<boolean>((close) => <Sheet form={form} onSubmit={() => close(true)} />, {
      kind: 'sheet',
      signal,
    }),
}

/**
 * The button is disabled until `isComplete`, so `onSubmit` can't run while a question has no
 * answer. A form without questions counts as complete, because `every` holds for an empty list.
 */
const Sheet = observer(function Sheet(props: { form: AskForm; onSubmit: () => void }) {
  const { form, onSubmit } = props
  return (
    <SheetFrame
      handle
      title={
        <span className={styles.title}>
          <Icon of={CircleHelp} size={20} />
          AI 需要你的回答
        </span>
      }
      footer={
        <button type="button" className={styles.submit} disabled={!form.isComplete} onClick={onSubmit}>
          提交回答
        </button>
      }
    >
      <div className={styles.questions}>
        {form.questions.map((question, at) => (
          <QuestionItem key={at} form={form} question={question} at={at} />
        ))}
      </div>
    </SheetFrame>
  )
})

interface ItemProps {
  form: AskForm
  question: AskQuestion
  /**
   * The question's index in `form.questions`. Answers are stored by this index, so it must belong
   * to the same `question`.
   */
  at: number
}

const QuestionItem = observer(function QuestionItem({ form, question, at }: ItemProps) {
  const { header, multiSelect, options } = question
  // Holds labels if there are options, otherwise at most one text. After A, choosing B gives ['B']
  // for a single choice and ['A', 'B'] for a multiple one. Written text is stored trimmed, and
  // blank text empties the list, which disables the submit button again.
  const answers = form.answersTo(at)
  return (
    <fieldset className={styles.question} aria-label={question.question}>
      {header && <span className={styles.header}>{header}</span>}
      <h3>{question.question}</h3>
      {options.length > 0 ? (
        <>
          {multiSelect && <small>可多选</small>}
          <div className={styles.options}>
            {options.map(({ label, description }, i) => (
              <button
                key={i}
                type="button"
                aria-pressed={answers.includes(label)}
                onClick={() => form.toggle(at, label)}
              >
                {label}
                {description && <small>{description}</small>}
              </button>
            ))}
          </div>
        </>
      ) : (
        <GrowingField
          text={answers[0] ?? ''}
          className={styles.answer}
          rows={1}
          placeholder="请输入…"
          aria-label={question.question}
          enterKeyHint="done"
          defaultValue={answers[0]}
          onInput={({ currentTarget }) => form.write(at, currentTarget.value)}
        />
      )}
    </fieldset>
  )
})
