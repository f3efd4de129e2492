import { nav, type RouteArgs } from '@/platform/navigation'
import { hasCamera } from '@/platform/scanner'
import { PermissionManager } from '@/x_app_design/permission/PermissionManager'
import { ifSignedIn } from '../session/ifSignedIn'

/** The one way to the scanner, which does with a code what it is for. */
export const openQrScanner = (source?: RouteArgs<'/scan'>) =>
  ifSignedIn(async () => {
    // Without a camera there is nothing to allow: pictures can be read all the same.
    if (!(await hasCamera()) || (await PermissionManager.requestPermission('camera'))) {
      await nav.to('/scan', source)
    }
  })
