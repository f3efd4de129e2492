/*
 * Turns the name of a photo into an SVG. `photo` finds the size and the drawing function, gives
 * that function a fresh pen, and wraps the result together with the pen's definitions. An unknown
 * name gives undefined.
 */
import { document } from '../../world/mall/pictures/goods'
import { Pen } from '../../world/mall/pictures/Pen'
import { own } from '../../world/own'
import { bamboo, summit, teaField } from './places'

/** A scarf on a peg. */
function scarf(pen: Pen, width: number, height: number): string {
  const grey = '#a6a6b0'
  const left = 'M176 84 Q150 90 146 130 L122 306 Q154 318 196 312 L214 132 Q214 96 200 84 Z'
  const right = 'M224 84 Q250 90 254 130 L270 274 Q240 288 200 282 L186 132 Q186 96 200 84 Z'
  // Eleven threads with both ends included: from 203 to 267 they stand 6.4 apart. The sine shifts
  // their tops by up to 2.
  const fringe = (from: number, to: number, y: number) =>
    Array.from(
      { length: 11 },
      (_, at) => `M${from + ((to - from) * at) / 10} ${y + Math.sin(at) * 2} v24`,
    ).join('')
  // The same line twice: the dark 2 on the light 7 leaves a pale edge of 2.5 on either side.
  const stripes = (lines: string) => pen.line(lines, '#e9e6ea', 7) + pen.line(lines, '#7f7f8d', 2)
  // Drawn on a grid of 400 and scaled, by 3 for a photo of 1200. Fringes precede their cloth,
  // which covers the upper ends.
  return `<g transform="scale(${width / 400} ${height / 400})">${
    pen.box(0, 0, 400, 400, 0, pen.aslant('#f1e7da', '#d8c6b2')) +
    pen.path('M-20 80 L180 -20 L420 250 L420 400 L340 400 Z', '#fffaf0', 'opacity=".5"') +
    pen.onWall(left) +
    pen.onWall(right) +
    pen.line(fringe(203, 267, 276), grey, 3.5) +
    pen.cloth(
      right,
      ['M222 110 Q238 190 240 280'],
      grey,
      stripes('M190 236 Q230 246 270 232 M192 252 Q230 262 272 248'),
    ) +
    pen.line(fringe(126, 193, 308), '#9b9ba6', 3.5) +
    pen.cloth(
      left,
      ['M186 110 Q170 200 160 312', 'M164 110 Q146 210 140 310'],
      grey,
      stripes('M126 268 Q160 280 204 272 M124 284 Q160 296 204 288'),
    ) +
    pen.cloth(
      'M168 92 Q170 62 200 60 Q230 62 232 92 Q226 128 200 128 Q174 128 168 92 Z',
      ['M178 84 Q200 104 224 84'],
      '#b4b4be',
    ) +
    pen.oval(200, 66, 13, 13, pen.ball('#a8754c'))
  }</g>`
}

/** Photos that people of this world took, in the size of their cameras. */
const photos: Record<
  string,
  [width: number, height: number, draw: (pen: Pen, width: number, height: number) => string]
> = {
  'north-peak': [1600, 1200, summit],
  'bamboo-path': [1200, 1600, bamboo],
  'tea-field': [1600, 1066, teaField],
  scarf: [1200, 1200, scarf],
}

export function photo(name: string): string | undefined {
  const taken = own(photos, name)
  if (!taken) return
  const [width, height, draw] = taken
  const pen = new Pen('#7f9fa0')
  // Must run before `pen.definitions` is read in the next line.
  const drawn = draw(pen, width, height)
  return document(width, height, pen.definitions + drawn)
}
