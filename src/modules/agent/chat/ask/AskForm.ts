import { observableShallow } from 'mobx'
import type { AskQuestion } from '@/api/records/agent/AskQuestion'

/** The agent's questions with the answers that the user is giving. */
export class AskForm {
  /** For each question the labels of the chosen options, or the one text that the user wrote. */
  @observableShallow private accessor given: string[][]

  constructor(readonly questions: AskQuestion[]) {
    this.given = questions.map(() => [])
  }

  get isComplete(): boolean {
    return this.given.every((answers) => answers.length > 0)
  }

  answersTo(at: number): string[] {
    return this.given[at]!
  }

  toggle(at: number, label: string) {
    const answers = this.given[at]!
    if (!this.questions[at]!.multiSelect) this.given[at] = [label]
    else if (answers.includes(label)) this.given[at] = answers.filter((answer) => answer !== label)
    else this.given[at] = [...answers, label]
  }

  write(at: number, text: string) {
    this.given[at] = text.trim() ? [text.trim()] : []
  }

  /** The answers in the server's form, by the text of the question. */
  get answers(): Record<string, string | string[]> {
    return Object.fromEntries(
      this.questions.map(({ question, multiSelect }, at) => {
        const answers = this.given[at]!
        return [question, multiSelect ? answers : (answers[0] ?? '')]
      }),
    )
  }
}
