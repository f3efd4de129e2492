import { BottomSheetView } from '@/design/dialog/BottomSheetView'
import { imTexts } from '@/design/strings/imTexts'
import { type MapApp, mapApps } from '@/platform/companion_apps/mapApps'
import type { MapSight } from '../map/MapSight'

const NAMES = {
  google: 'googleMap',
  apple: 'appleMap',
  baidu: 'baiduMap',
  amap: 'amapMap',
  tencent: 'tencentMap',
} as const satisfies Record<MapApp, string>

/** A place from a message, with ways to open it. */
export class SentPlace {
  readonly sight: MapSight

  constructor(
    private readonly latitude: number,
    private readonly longitude: number,
    readonly address: string,
  ) {
    this.sight = { latitude, longitude, zoom: 15 }
  }

  /** Opens the place in another map application of the phone. */
  async openMapSheet() {
    const apps = await mapApps.installed()
    const app = await BottomSheetView.show(apps.map((app) => ({ label: imTexts[NAMES[app]], value: app })))
    if (!app) return
    const { latitude, longitude, address: title } = this
    await mapApps.showMarker(app, imTexts[NAMES[app]], { latitude, longitude, title })
  }
}
