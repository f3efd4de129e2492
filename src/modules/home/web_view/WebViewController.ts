import { connectivity } from '@/platform/connectivity/connectivity'
import { OpenPage } from '@/platform/navigation'
import { FrameSteps } from '@/platform/navigation/FrameSteps'
import { launcher } from '@/platform/opener/launcher'
import { find } from '@/platform/registry'

/** Shows a web page inside the application. */
export class WebViewController {
  /** The address; null if it isn't a web page's. */
  readonly webUrl: string | null
  /** Browsers don't tell why a frame stays empty, so the page looks for a missing network itself. */
  readonly isOffline = !connectivity.isOnline

  private readonly page = find(OpenPage)
  private readonly steps = new FrameSteps(this.page)

  constructor(
    webUrl: string,
    readonly pageTitle = '网页浏览',
  ) {
    this.webUrl = /^https?:/i.test(webUrl) && launcher.canOpen(webUrl) ? webUrl : null
  }

  /** Goes back inside the web page. On its first page, leaves it. The phone's back key always leaves it. */
  handleWebBack() {
    if (this.steps.count) this.steps.back()
    else this.page.close()
  }
}
