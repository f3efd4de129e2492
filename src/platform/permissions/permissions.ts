import { isSafari } from '../device/isSafari'

/** What the application asks a phone for. */
export type Permission = 'camera' | 'microphone' | 'location' | 'notification' | 'storage' | 'photos'

/** `denied`: may be asked (again). `restricted`: nobody can grant it here. */
export type PermissionStatus = 'granted' | 'denied' | 'permanentlyDenied' | 'restricted'

interface Kind {
  status: () => Promise<PermissionStatus>
  request: () => Promise<PermissionStatus>
}

/** Pages may save files, and get those that the user chooses, without being asked. */
const given: Kind = { status: async () => 'granted', request: async () => 'granted' }

const kinds: Record<Permission, Kind> = {
  camera: device('camera', { video: true }),
  microphone: device('microphone', { audio: true }),
  location: {
    status: () => (globalThis.isSecureContext ? queried('geolocation') : Promise.resolve('restricted')),
    request: requestLocation,
  },
  notification: { status: async () => notificationStatus(), request: requestNotification },
  storage: given,
  photos: given,
}

/** The phone's permissions as the browser reports them. */
export const permissions = {
  status: (permission: Permission) => kinds[permission].status(),
  /** Asks the person where the system still allows to ask. */
  request: (permission: Permission) => kinds[permission].request(),
}

async function queried(name: string): Promise<PermissionStatus> {
  try {
    const { state } = await navigator.permissions.query({ name: name as PermissionName })
    return state === 'granted' ? 'granted' : state === 'denied' ? 'permanentlyDenied' : 'denied'
  } catch {
    // Some browsers don't tell; asking will.
    return 'denied'
  }
}

function device(name: string, constraints: MediaStreamConstraints): Kind {
  // Browsers hide camera and microphone from pages that came unencrypted.
  const hidden = () => !globalThis.navigator?.mediaDevices
  const status = async () => (hidden() ? 'restricted' : queried(name))
  return {
    status,
    async request() {
      if (hidden()) return 'restricted'
      try {
        const stream = await navigator.mediaDevices.getUserMedia(constraints)
        for (const track of stream.getTracks()) track.stop()
        return 'granted'
      } catch (error) {
        // Refused, or refused only this time; any other error means that there is no such device to use.
        return (error as Error).name === 'NotAllowedError' ? queried(name) : 'restricted'
      }
    },
  }
}

async function requestLocation(): Promise<PermissionStatus> {
  if (!globalThis.isSecureContext) return 'restricted'
  // The browser can only be asked by looking for the position, which takes long: with the permission that isn't
  // needed.
  if ((await queried('geolocation')) === 'granted') return 'granted'
  return new Promise((resolve) => {
    navigator.geolocation.getCurrentPosition(
      () => resolve('granted'),
      // The position may not be found although the user has allowed it.
      (error) => resolve(error.code === error.PERMISSION_DENIED ? queried('geolocation') : 'granted'),
      { maximumAge: Number.POSITIVE_INFINITY, timeout: 10_000 },
    )
  })
}

function notificationStatus(): PermissionStatus {
  if (!('Notification' in globalThis) || !globalThis.isSecureContext) return 'restricted'
  return { granted: 'granted', denied: 'permanentlyDenied', default: 'denied' }[
    Notification.permission
  ] as PermissionStatus
}

async function requestNotification(): Promise<PermissionStatus> {
  if (notificationStatus() !== 'denied') return notificationStatus()
  // Safari asks only after a tap, and the last one may be long over.
  if (isSafari() && !navigator.userActivation?.isActive)
    await new Promise((tapped) => addEventListener('click', tapped, { once: true, capture: true }))
  await Notification.requestPermission()
  return notificationStatus()
}
