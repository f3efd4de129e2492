import { when } from 'mobx'
import { StartUp } from '@/core/StartUp'
import picture from '@/design/pictures/splash_placeholder.svg'
import { BrowserHistory, definePage, nav, OpenPage } from '@/platform/navigation'
import { find, put, useController } from '@/platform/registry'
import { fetchStandIns } from '@/platform/stand_ins/fetchStandIns'
import { pause } from '@/platform/time/pause'
import styles from './SplashPage.module.css'

const SHOWN_MS = 1000

/**
 * Shows the splash screen until a second after the document was opened. Then the tabs follow, or the pages that were
 * open before a reload.
 */
class SplashController {
  private readonly page = find(OpenPage)
  private readonly standIns = fetchStandIns()

  onInit() {
    const rest = Math.max(0, SHOWN_MS - performance.now())
    const timer = setTimeout(() => this.end(), rest)
    this.page.signal.addEventListener('abort', () => clearTimeout(timer))
  }

  private async end() {
    // On a slow phone it takes a moment until it is known which user is signed in, and so whose pages to restore.
    await when(() => find(StartUp).isReady)
    // Without the code of the tabs, an empty screen would show between the splash screen and the tabs.
    await Promise.race([nav.preload('/'), pause(SHOWN_MS)])
    await this.standIns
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
