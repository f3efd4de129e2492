import { settings } from '@/settings'

/** Whole degrees keep their decimal point. */
const degrees = (value: number) => (Number.isInteger(value) ? value.toFixed(1) : String(value))

export const AMapStaticMap = {
  /** The address of a small map with this place in its middle. */
  url(latitude: number, longitude: number): string {
    const place = `${degrees(longitude)},${degrees(latitude)}`
    const { mapUrl, mapKey } = settings
    return `${mapUrl}/v3/staticmap?location=${place}&zoom=16&size=220*120&scale=2&key=${mapKey}`
  },
}
