import { settings } from '@/settings'
import { mapPoint } from './mapPoint'

/** The address of a picture with a small map. The place is in its middle. */
export function smallMapUrl(latitude: number, longitude: number): string {
  const { mapUrl, mapKey } = settings
  return `${mapUrl}/v3/staticmap?location=${mapPoint(latitude, longitude)}&zoom=16&size=220*120&scale=2&key=${mapKey}`
}
