import { float } from '@/platform/navigation'
import styles from './showRing.module.css'

let running = 0
let life: AbortController

/** A ring without words, for `whileLoading` on the pages of messaging. Works that overlap share one ring. */
export function showRing(): () => void {
  if (!running++) {
    life = new AbortController()
    float(<div className={styles.layer} role="status" aria-label="加载中" />, {
      signal: life.signal,
      aboveDialogs: true,
    })
  }
  return () => {
    if (!--running) life.abort()
  }
}
