import { observable } from 'mobx'

/** What a recording was understood to say, while a person reads and mends it. */
export class RecognisedText {
  @observable accessor phase: 'loading' | 'failed' | 'ready' = 'loading'
  @observable accessor text = ''

  constructor(recognised: Promise<string>) {
    void recognised.then((text) => {
      this.text = text
      this.phase = text ? 'ready' : 'failed'
    })
  }
}
