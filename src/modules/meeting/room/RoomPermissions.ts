import { offerSettings } from '@/design/permission/requestPermission'
import { permissions } from '@/platform/permissions'

const DEVICES = { microphone: '麦克风', camera: '摄像头' } as const
type Device = keyof typeof DEVICES

/**
 * Asks for the microphone and camera during a meeting. After the first refusal nothing more is said; after the second
 * one a dialog offers the phone's settings.
 */
export class RoomPermissions {
  private readonly refusals = { microphone: 0, camera: 0 }

  /** Asks for a permission before the device is used. `purpose` ends the sentence "Please allow it so that …". */
  async request(device: Device, purpose: string): Promise<boolean> {
    const status = await permissions.status(device)
    if (status === 'granted' || (status === 'denied' && (await permissions.request(device)) === 'granted'))
      return true
    await this.explain(device, purpose)
    return false
  }

  /** Runs `open`, which makes the phone ask for the permission. Answers false if the user refuses. */
  async use(device: Device, purpose: string, open: () => Promise<void>): Promise<boolean> {
    try {
      await open()
      return true
    } catch (error) {
      if ((error as Error).name !== 'NotAllowedError') throw error
      await this.explain(device, purpose)
      return false
    }
  }

  private async explain(device: Device, purpose: string) {
    this.refusals[device]++
    if (this.refusals[device] < 2 && (await permissions.status(device)) === 'denied') return
    await offerSettings({
      title: `需要${DEVICES[device]}权限`,
      message: `请授予${DEVICES[device]}权限以便${purpose}`,
    })
  }
}
