import { float } from '@/platform/navigation'
import styles from './LoadingView.module.css'

/** A spinner over pages that take no touches meanwhile. */
class Spinner {
  private running = 0
  private life?: AbortController

  /** Runs the work under the spinner and answers with its result; works that overlap share it until the last ends. */
  async wrap<Result>(work: () => Promise<Result>): Promise<Result> {
    if (!this.running++) {
      this.life = new AbortController()
      float(<div className={styles.layer} role="status" aria-label="加载中" />, {
        signal: this.life.signal,
        aboveDialogs: true,
      })
    }
    try {
      return await work()
    } finally {
      if (!--this.running) this.life?.abort()
    }
  }
}

export const LoadingView = new Spinner()
