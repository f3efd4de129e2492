import { nav, type RouteArgs } from '@/platform/navigation'
import { hasCamera } from '@/platform/scanner/hasCamera'
import { ifSignedIn } from '../session/requireLogin'

let isOpening = false

/** The one way to the scanner, which does with a code what it is for. */
export async function openQrScanner(source?: RouteArgs<'/scan'>) {
  if (isOpening) return
  isOpening = true
  try {
    await ifSignedIn(async () => {
      // Without a camera there is nothing to allow: pictures can be read all the same.
      if (!(await hasCamera()) || (await mayUseCamera())) void nav.to('/scan', source)
    })
  } finally {
    isOpening = false
  }
}

/** Two tabs lead to the scanner: what only it needs doesn't come with them. */
async function mayUseCamera(): Promise<boolean> {
  const { requestPermission } = await import('@/design/permission/requestPermission')
  return requestPermission('camera')
}
