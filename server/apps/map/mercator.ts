export interface Point {
  latitude: number
  longitude: number
}

/** The flat world of web maps: 1 wide and high, from the upper left corner. */
export interface Spot {
  x: number
  y: number
}

const { PI, atan, log, sinh, tan } = Math

export const spotOf = ({ latitude, longitude }: Point): Spot => ({
  x: longitude / 360 + 0.5,
  y: 0.5 - log(tan(PI / 4 + (latitude * PI) / 360)) / (2 * PI),
})

export const pointOf = ({ x, y }: Spot): Point => ({
  latitude: (atan(sinh((0.5 - y) * 2 * PI)) * 180) / PI,
  longitude: (x - 0.5) * 360,
})

const EARTH_M = 40_075_017

/** Good for the few kilometres around a place. */
export function metresBetween(one: Point, other: Point): number {
  const [from, to] = [spotOf(one), spotOf(other)]
  return Math.hypot(to.x - from.x, to.y - from.y) * EARTH_M * Math.cos((one.latitude * PI) / 180)
}
