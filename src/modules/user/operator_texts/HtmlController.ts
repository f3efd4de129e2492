import { operatorText } from './operatorText'

/** An HTML page that the operator has saved on the server under a key. */
export class HtmlController {
  readonly content

  constructor(key: string) {
    this.content = operatorText(key)
  }

  onInit() {
    void this.content.reload()
  }
}
