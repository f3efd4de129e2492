/** What a dialog asks that is answered by one of two buttons. */
export interface Question {
  /** The look of messaging has none. */
  title?: string
  /** In the look of meetings it may come in parts, of which every second one stands out. */
  message: string | string[]
  confirmText?: string
  cancelText?: string
  /** Of the confirming button's text, in the usual look. */
  confirmColor?: string
  /** In the usual look. */
  background?: string
}

export interface QuestionProps extends Question {
  onAnswer: (isConfirmed: boolean) => void
}
