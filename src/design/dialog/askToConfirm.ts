import { type ComponentType, createElement } from 'react'
import { nav } from '@/platform/navigation'
import type { Question, QuestionProps } from './Question'
import { UsualQuestion } from './UsualQuestion'

interface Options extends Question {
  /** `MessagingQuestion` on the pages of messaging, `MeetingQuestion` in a meeting's room, else the usual look. */
  look?: ComponentType<QuestionProps>
  /** False keeps the dialog open when the person taps beside it. */
  dismissible?: boolean
  /** The dialog closes with what it is about. */
  signal?: AbortSignal
}

/**
 * Asks before something is done. Answers once the dialog has closed: true for the button that confirms, false for the
 * other one, undefined for a tap beside the dialog.
 */
export function askToConfirm({ look = UsualQuestion, dismissible, signal, ...question }: Options) {
  return nav.show<boolean>((onAnswer) => createElement(look, { ...question, onAnswer }), {
    dismissible,
    signal,
  })
}
