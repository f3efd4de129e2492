import type { Position } from '@/platform/currentPosition'

const EARTH_DIAMETER_M = 1.2742e7
const radians = (degrees: number) => (degrees * Math.PI) / 180

/** The distance in a straight line. */
export function distanceMeters(from: Position, to: Position): number {
  const [north, other] = [radians(from.latitude), radians(to.latitude)]
  const share =
    Math.sin((other - north) / 2) ** 2 +
    Math.cos(north) * Math.cos(other) * Math.sin(radians(to.longitude - from.longitude) / 2) ** 2
  return Math.atan2(Math.sqrt(share), Math.sqrt(1 - share)) * EARTH_DIAMETER_M
}
