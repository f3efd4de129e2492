import { nav, type RouteArgs } from '@/platform/navigation'
import { hasCamera } from '@/platform/scanner/hasCamera'
import { ifSignedIn } from '../session/ifSignedIn'

/** The one way to the scanner, which does with a code what it is for. */
export const openQrScanner = (source?: RouteArgs<'/scan'>) =>
  ifSignedIn(async () => {
    // Without a camera there is nothing to allow: pictures can be read all the same.
    if ((await hasCamera()) && !(await mayUseCamera())) return
    await nav.to('/scan', source)
  })

/** Two tabs lead to the scanner: what only it needs doesn't come with them. */
async function mayUseCamera(): Promise<boolean> {
  const { PermissionManager } = await import('@/x_app_design/permission/PermissionManager')
  return PermissionManager.requestPermission('camera')
}
