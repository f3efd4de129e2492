import { when } from 'mobx'
import { Messaging } from '@/core/messaging/Messaging'
import { LoginSession } from '@/core/session/LoginSession'
import { connectivity } from '@/platform/connectivity/connectivity'
import { rest } from '@/platform/gestures/rest'
import { nav, type OpenPage } from '@/platform/navigation'
import { fetchAhead } from '@/platform/offline/fetchAhead'
import { find } from '@/platform/registry'
import { readAhead } from '@/platform/screen/readAhead'
import { pause } from '@/platform/time/pause'
import { tabs } from './tabs'

/** After this time the first tab usually has its pictures. */
const SETTLED_MS = 1000
/** After this time another tab usually has all that it shows. */
const DRAWN_MS = 500

/**
 * Loads the code of the other tabs, so that they open at once, also without a network. Then `draw` has each of them
 * drawn behind the shown one, and in the end none (-1). At a tap that would take a slow phone too long, so it is done
 * while nobody touches the tabs.
 */
export async function prepareTabs(page: OpenPage, draw: (index: number) => void) {
  void readAhead(tabs.flatMap(({ icon, selectedIcon }) => [icon, selectedIcon]))
  // The styles that come with them have the whole screen styled again.
  await rest()
  const modules = await Promise.all(tabs.map(({ load }) => fetchAhead(async () => load())))
  const hasMessages = !find(LoginSession).isLoggedIn || find(Messaging).isAtHand
  // Something is missing, so the tabs would be drawn incomplete. They are drawn when they are opened instead.
  if (!modules.every(Boolean) || !hasMessages) return
  // Drawing a tab also loads what it shows.
  if (connectivity.savesData) return
  await pause(SETTLED_MS)
  for (const index of tabs.keys()) {
    await when(() => nav.top === page)
    await rest()
    if (page.isClosed) return
    draw(index)
    await pause(DRAWN_MS)
  }
  draw(-1)
}
