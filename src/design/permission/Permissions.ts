import { askToConfirm } from '@/design/dialog/askToConfirm'
import { fill } from '@/design/strings/fill'
import { StrRes } from '@/design/strings/StrRes'
import type { Texts } from '@/design/strings/zh'
import { openAppSettings, type Permission, permissions } from '@/platform/permissions'

const NAMES: Partial<Record<Permission, keyof Texts>> = {
  camera: 'camera',
  microphone: 'microphone',
  location: 'location',
  notification: 'notification',
  photos: 'gallery',
  storage: 'externalStorage',
}

/** How messages and calls ask for a permission. */
export const Permissions = {
  /** Answers whether it was granted; who refused is shown the way to the settings. */
  async request(permission: Permission): Promise<boolean> {
    const isGranted = (await permissions.request(permission)) === 'granted'
    if (!isGranted) void Permissions.explain(permission)
    return isGranted
  },

  /** Says what a refused permission keeps from working, and shows the way to the settings. */
  async explain(permission: Permission) {
    const name = NAMES[permission]
    const wantsSettings = await askToConfirm({
      title: StrRes.permissionDeniedTitle,
      message: fill(StrRes.permissionDeniedHint, name ? StrRes[name] : ''),
      cancelText: StrRes.cancel,
      confirmText: StrRes.determine,
    })
    if (wantsSettings) await openAppSettings()
  },
}
