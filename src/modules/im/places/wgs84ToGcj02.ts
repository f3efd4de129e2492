import type { Position } from '@/platform/currentPosition'

const { PI, abs, cos, sin, sqrt } = Math
/** The ellipsoid of the Chinese maps: half of its longer axis in metres, and the square of its eccentricity. */
const AXIS_M = 6378245
const ECCENTRICITY = 0.006693421622965943

/** Converts the coordinates of satellites to those of Chinese maps. They differ by some hundred metres. */
export function wgs84ToGcj02({ latitude, longitude }: Position): Position {
  const isInChina = longitude > 73.66 && longitude < 135.05 && latitude > 3.86 && latitude < 53.55
  if (!isInChina) return { latitude, longitude }
  const [x, y] = [longitude - 105, latitude - 35]
  const angle = (latitude / 180) * PI
  const magic = 1 - ECCENTRICITY * sin(angle) ** 2
  const metresNorth = (AXIS_M * (1 - ECCENTRICITY)) / magic ** 1.5
  const metresEast = (AXIS_M / sqrt(magic)) * cos(angle)
  return {
    latitude: latitude + (shiftNorth(x, y) * 180) / (metresNorth * PI),
    longitude: longitude + (shiftEast(x, y) * 180) / (metresEast * PI),
  }
}

const waves = (x: number) => ((20 * sin(6 * PI * x) + 20 * sin(2 * PI * x)) * 2) / 3

const shiftNorth = (x: number, y: number) =>
  -100 +
  2 * x +
  3 * y +
  0.2 * y * y +
  0.1 * x * y +
  0.2 * sqrt(abs(x)) +
  waves(x) +
  ((20 * sin(PI * y) + 40 * sin((PI * y) / 3)) * 2) / 3 +
  ((160 * sin((PI * y) / 12) + 320 * sin((PI * y) / 30)) * 2) / 3

const shiftEast = (x: number, y: number) =>
  300 +
  x +
  2 * y +
  0.1 * x * x +
  0.1 * x * y +
  0.1 * sqrt(abs(x)) +
  waves(x) +
  ((20 * sin(PI * x) + 40 * sin((PI * x) / 3)) * 2) / 3 +
  ((150 * sin((PI * x) / 12) + 300 * sin((PI * x) / 30)) * 2) / 3
