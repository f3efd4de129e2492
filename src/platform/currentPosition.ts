const PATIENCE_MS = 15_000
/** A position that is younger than this is good enough. */
const FRESH_MS = 60_000

export interface Position {
  latitude: number
  longitude: number
}

/** The phone's location service is switched off for all applications. */
export class LocationOff extends Error {}

/** Where the phone is, as satellites see it. */
export function currentPosition(): Promise<Position> {
  if (!globalThis.isSecureContext || !navigator.geolocation) return Promise.reject(new LocationOff())
  return new Promise((resolve, reject) => {
    navigator.geolocation.getCurrentPosition(
      ({ coords: { latitude, longitude } }) => resolve({ latitude, longitude }),
      reject,
      { enableHighAccuracy: true, maximumAge: FRESH_MS, timeout: PATIENCE_MS },
    )
  })
}
