import { requestPermission } from '@/design/permission/requestPermission'
import { nav, type RouteArgs } from '@/platform/navigation'
import { hasCamera } from '@/platform/scanner/hasCamera'
import { ifSignedIn } from '../session/requireLogin'

let isOpening = false

/** Opens the scanner, which also carries out what a scanned code asks for. Every button that scans calls this. */
export async function openQrScanner(source?: RouteArgs<'/scan'>) {
  if (isOpening) return
  isOpening = true
  try {
    await ifSignedIn(async () => {
      const { top } = nav
      const hasOne = await hasCamera()
      // Some phones take a second to name their cameras, and the user may be elsewhere by then.
      if (nav.top !== top) return
      // Without a camera there is nothing to allow: pictures can be read all the same.
      const mayScan = !hasOne || (await requestPermission('camera'))
      if (mayScan && nav.top === top) void nav.to('/scan', source)
    })
  } finally {
    isOpening = false
  }
}
