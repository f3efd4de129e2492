import { observable } from 'mobx'

/** The text of a recording, which the user can correct before it is sent. */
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
