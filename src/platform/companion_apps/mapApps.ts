/*
 * Finds the phone's map applications and shows a place in one of them, by way of the companion
 * server.
 */
import { settings } from '@/settings'
import { installedOf } from './isInstalled'
import { openCompanionApp } from './openCompanionApp'

const APPS = ['google', 'apple', 'baidu', 'amap', 'tencent'] as const
export type MapApp = (typeof APPS)[number]

interface Marker {
  latitude: number
  longitude: number
  title: string
}

/** The map applications of this phone. */
export const mapApps = {
  installed: () => installedOf(APPS),

  /** `name`: what the user calls the application. */
  async showMarker(app: MapApp, name: string, { latitude, longitude, title }: Marker) {
    // Longitude goes first: latitude 30 and longitude 120 become "120,30".
    const query = new URLSearchParams({ app, name, location: `${longitude},${latitude}`, title })
    // The reader gives no answer, so messages never close the page.
    await openCompanionApp(`${settings.companionUrl}/apps/map?${query}`, name, () => undefined)
  },
}
