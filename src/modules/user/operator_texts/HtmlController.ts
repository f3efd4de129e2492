import { operatorText } from './operatorText'

/** A page that the operator keeps on the server as HTML under a key. */
export class HtmlController {
  readonly content

  constructor(key: string) {
    this.content = operatorText(key)
  }

  onInit() {
    void this.content.reload()
  }
}
