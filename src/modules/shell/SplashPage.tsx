import { when } from 'mobx'
import { StartUp } from '@/core/StartUp'
import picture from '@/design/pictures/splash_placeholder.svg'
import { BrowserHistory, definePage, nav, OpenPage } from '@/platform/navigation'
import { find, put, useController } from '@/platform/registry'
import { pause } from '@/platform/time/pause'
import styles from './SplashPage.module.css'

const SHOWN_MS = 1000

/** Gives way to the tabs, or to the pages that stood open before a reload, a second after the document was opened. */
class SplashController {
  private readonly page = find(OpenPage)

  onInit() {
    const rest = Math.max(0, SHOWN_MS - performance.now())
    const timer = setTimeout(() => this.end(), rest)
    this.page.signal.addEventListener('abort', () => clearTimeout(timer))
  }

  private async end() {
    // Whose pages come back is known a moment later on a slow phone.
    await when(() => find(StartUp).isReady)
    // An empty screen would stand between the two.
    await Promise.race([nav.preload('/'), pause(SHOWN_MS)])
    new BrowserHistory(nav).begin()
  }
}

function SplashPage() {
  useController(SplashController)
  return (
    <div className={styles.page}>
      <img src={picture} alt="萤伴" />
    </div>
  )
}

export default definePage<'/splash'>({
  bind: () => put(SplashController, new SplashController()),
  view: SplashPage,
})
