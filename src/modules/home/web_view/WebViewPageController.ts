import { connectivity } from '@/platform/connectivity/connectivity'
import { OpenPage } from '@/platform/navigation'
import { FrameSteps } from '@/platform/navigation/FrameSteps'
import { launcher } from '@/platform/opener/launcher'
import { find } from '@/platform/registry'

/** A page of the web inside the application. */
export class WebViewPageController {
  /** null: the address is none of a web page. */
  readonly webUrl: string | null
  /** A browser tells nobody else why a frame stays empty. */
  readonly isOffline = !connectivity.isOnline

  private readonly page = find(OpenPage)
  private readonly steps = new FrameSteps(this.page)

  constructor(
    webUrl: string,
    readonly pageTitle = '网页浏览',
  ) {
    this.webUrl = /^https?:/i.test(webUrl) && launcher.canOpen(webUrl) ? webUrl : null
  }

  /** Back in the web page, and out of it from its first one. The phone's back key always leads out. */
  handleWebBack() {
    if (this.steps.count) this.steps.back()
    else this.page.close()
  }
}
