import styles from './LoadingView.module.css'

/** The messaging part's spinner over a page that takes no touches meanwhile. */
class Spinner {
  private running = 0
  private layer?: HTMLElement

  /** Runs the work under the spinner and answers with its result; works that overlap share it until the last ends. */
  async wrap<Result>(work: () => Promise<Result>): Promise<Result> {
    this.running++
    this.update()
    try {
      return await work()
    } finally {
      this.running--
      this.update()
    }
  }

  private update() {
    // Tests of controllers run without a screen.
    if (!globalThis.document) return
    if (!this.running) {
      this.layer?.remove()
      this.layer = undefined
    } else if (!this.layer) {
      this.layer = document.createElement('div')
      this.layer.className = styles.layer
      this.layer.role = 'status'
      this.layer.ariaLabel = '加载中'
      document.getElementById('app')!.append(this.layer)
    }
  }
}

export const LoadingView = new Spinner()
