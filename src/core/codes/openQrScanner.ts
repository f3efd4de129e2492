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
      // Some phones take a second to name their cameras.
      const hasOne = await nav.ifStillHere(hasCamera())
      // Without a camera there is nothing to allow: pictures can be read all the same.
      const mayScan = hasOne ? await nav.ifStillHere(requestPermission('camera')) : hasOne === false
      if (mayScan) void nav.to('/scan', source)
    })
  } finally {
    isOpening = false
  }
}
