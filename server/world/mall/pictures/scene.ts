/*
 * Composes the background behind a product as a string of SVG shapes on a square of 400. The texts
 * handed to `between` and `chance` decide which wall and which large shape appear, while the pen's
 * colour tints the wall. Later parts cover earlier ones, so the order is wall, shape, floor and at
 * last a pale glow.
 */
import { between, chance } from '../chance'
import { mix, type Pen } from './Pen'

const WALLS = ['#f3e7dc', '#e8ecef', '#e9eee4', '#f4e6e6', '#ebe6f2', '#f5eddb', '#e3eeee']

export const wallOf = (name: string) => WALLS[between(0, WALLS.length - 1, `wall ${name}`)]!

/** A quiet wall and floor in which this colour looks good, different from thing to thing. */
export function scene(pen: Pen, name: string, { floor = true } = {}): string {
  const wall = mix(wallOf(name), pen.colour, 0.1)
  const accent = mix(wall, pen.colour, 0.24)
  // Both bounds count, so 0 to 4 must match the five entries of `shapes`; a sixth would never be
  // chosen without raising the 4.
  const kind = between(0, 4, `scene ${name}`)
  const back = pen.box(0, 0, 400, 400, 0, pen.down(pen.tone(0.35, wall), wall))
  const shapes = [
    () => pen.oval(200, 190, 150, 150, pen.down(pen.tone(0.3, accent), accent)),
    () => pen.path('M76 400 V176 A124 124 0 0 1 324 176 V400 Z', pen.down(accent, pen.tone(0.4, accent))),
    () =>
      pen.path('M40 0 L150 0 L330 400 L180 400 Z', '#fff', 'opacity=".34"') +
      pen.path('M190 0 L240 0 L400 350 L400 400 L370 400 Z', '#fff', 'opacity=".26"'),
    () =>
      pen.path('M0 236 Q110 160 214 214 T400 176 V400 H0 Z', pen.down(accent, pen.tone(0.3, accent))) +
      pen.oval(304, 92, 46, 46, pen.tone(0.5, accent)),
    () => pen.box(0, 0, 152, 400, 0, pen.down(pen.tone(0.2, accent), accent)),
  ]
  // Things that hang get no floor, and the wall then runs down to the edge.
  const ground = floor
    ? pen.box(0, 312, 400, 88, 0, pen.down(pen.tone(0.16, wall), pen.tone(-0.05, wall))) +
      pen.blur(200, 312, 300, 16, '#2a2245', 0.08)
    : ''
  return back + shapes[kind]!() + ground + pen.blur(90, 60, 260, 200, '#ffffff', 0.5 + 0.2 * chance(name))
}
