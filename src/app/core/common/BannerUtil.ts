import type { BannerInfo } from '@/app/api/records/home/BannerInfo'
import { requireLogin } from '@/app/core/session/requireLogin'
import { nav } from '@/platform/navigation'

const WEB_PAGE = 1
const ROUTE = 2
const MINI_PROGRAM = 4

export const BannerUtil = {
  /** Goes where a banner leads, once somebody is signed in. */
  async push({ title, linkType, linkUrl, extraParams }: BannerInfo): Promise<void> {
    if (!(await requireLogin())) return
    if (linkType === WEB_PAGE) {
      void nav.to('/web_view', { webUrl: linkUrl, title })
    } else if (linkType === ROUTE && linkUrl) {
      nav.openByText(linkUrl, extraParams)
    } else if (linkType === MINI_PROGRAM && linkUrl && extraParams.appId) {
      const { MopManager } = await import('./MopManager')
      await MopManager.openApplet(String(extraParams.appId), linkUrl, String(extraParams.query ?? ''))
    }
  },
}
