import type { HomeBanner } from '@/api/records/home/HomeBanner'
import { loadApplets } from '@/core/applets/loadApplets'
import { ifSignedIn } from '@/core/session/requireLogin'
import { nav } from '@/platform/navigation'

const WEB_PAGE = 1
const ROUTE = 2
const MINI_PROGRAM = 4

/** Opens what a banner leads to. A guest is asked to sign in, and nothing opens afterwards. */
export const openBanner = (banner: HomeBanner) => ifSignedIn(() => follow(banner))

async function follow({ title, linkType, linkUrl, extraParams }: HomeBanner) {
  if (linkType === WEB_PAGE) {
    void nav.to('/web_view', { webUrl: linkUrl, title: title || undefined })
  } else if (linkType === ROUTE && linkUrl) {
    nav.openByText(linkUrl, extraParams)
  } else if (linkType === MINI_PROGRAM && linkUrl && extraParams.appId) {
    const applets = await loadApplets()
    await applets?.open(String(extraParams.appId), linkUrl, String(extraParams.query ?? ''))
  }
}
