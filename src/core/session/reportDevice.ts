import { Apis } from '@/api/Apis'
import { connectivity } from '@/platform/connectivity/connectivity'
import { deviceInfo } from '@/platform/device/deviceInfo'
import { uuid } from '@/platform/device/uuid'
import { preferences } from '@/platform/preferences/preferences'
import { push } from '@/platform/push'
import { secureStore } from '@/platform/secure_store/secureStore'
import { settings } from '@/settings'

/** Tells the operator on which device the user signed in. */
export async function reportDevice(userId: string) {
  const [{ osType, osVersion, model }, deviceId, cid] = await Promise.all([
    deviceInfo(),
    deviceIdOf(),
    push.clientId(),
  ])
  await Apis.appVersionDeviceReport(
    {
      userId,
      deviceId,
      deviceModel: model,
      cid,
      // No browser tells it.
      deviceBrand: '',
      osType,
      osVersion,
      appVersion: settings.appVersion,
      networkType: connectivity.type,
      platform: osType,
      deviceToken: preferences.get('app_device_token') ?? '',
    },
    { quiet: true },
  )
}

async function deviceIdOf(): Promise<string> {
  const known = await secureStore.read('app_device_id')
  if (known) return known
  const id = uuid()
  await secureStore.write({ app_device_id: id })
  return id
}
