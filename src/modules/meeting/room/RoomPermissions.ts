import { openAppSettings, type PermissionStatus, permissions } from '@/platform/permissions'
import { XCustomDialog } from '@/x_app_design/dialog/XCustomDialog'

const DEVICES = { microphone: '麦克风', camera: '摄像头' } as const

const isGranted = (status: PermissionStatus) => status === 'granted' || status === 'limited'

/** Microphone and camera during one meeting: who has refused once isn't lectured, who refuses again is shown the way. */
export class RoomPermissions {
  private readonly refusals = { microphone: 0, camera: 0 }

  /** Answers whether it may be used. `purpose` ends the sentence "Please allow it so that …". */
  async request(permission: keyof typeof DEVICES, purpose: string): Promise<boolean> {
    let status = await permissions.status(permission)
    if (status === 'denied') {
      status = await permissions.request(permission)
      if (!isGranted(status)) this.refusals[permission]++
    }
    if (isGranted(status)) {
      this.refusals[permission] = 0
      return true
    }
    if (status === 'denied' && this.refusals[permission] < 2) return false
    const device = DEVICES[permission]
    const wantsSettings = await XCustomDialog.show({
      title: `需要${device}权限`,
      message: `请授予${device}权限以便${purpose}`,
      confirmText: '去设置',
    })
    if (wantsSettings) await openAppSettings()
    return false
  }
}
