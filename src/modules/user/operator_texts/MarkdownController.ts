import { operatorText } from './operatorText'

/** A Markdown text that the operator has saved on the server under a key. */
export class MarkdownController {
  readonly content

  constructor(
    readonly title: string,
    key: string,
  ) {
    this.content = operatorText(key)
  }

  onInit() {
    void this.content.reload()
  }
}
