import { observable } from 'mobx'

/** The small notice "复制成功" at the top of the screen. */
class CopyNotice {
  /** Numbers the notice that is up, so that a new one starts from the beginning; 0 without one. */
  @observable accessor shown = 0
  private count = 0

  show() {
    this.shown = ++this.count
  }

  dismiss() {
    this.shown = 0
  }
}

export const copyNotice = new CopyNotice()
