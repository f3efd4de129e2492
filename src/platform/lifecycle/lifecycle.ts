import { observable } from 'mobx'

/** Whether the application is in front. Follow it with a reaction to hear when it leaves and returns. */
class ApplicationLifecycle {
  @observable accessor isInFront = look()

  constructor() {
    globalThis.document?.addEventListener('visibilitychange', () => {
      this.isInFront = look()
    })
  }
}

const look = () => globalThis.document?.visibilityState !== 'hidden'

export const lifecycle = new ApplicationLifecycle()
