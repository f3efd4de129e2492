/*
 * Builds the food pictures as strings of SVG markup. The exported record maps a name to a function
 * that takes a pen and returns the picture's parts joined together. Later markup paints over
 * earlier markup, so the order of concatenation is the depth order, from the floor up to whatever
 * lies in front. Packs share pouch and baskets share fruit, and each caller passes in a small
 * function for the part that differs. No state is kept and no random numbers are used, so the
 * layout is the same on every call.
 */
import type { Drawing } from '../Drawing'
import type { Pen } from '../Pen'

/** The label of a pack: the brand's mark over two quiet lines. */
const label = (pen: Pen, x: number, y: number, width: number, colour = '#fffaf0') =>
  pen.oval(x, y, width * 0.16, width * 0.16, colour) +
  pen.box(x - width / 2, y + width * 0.26, width, 7, 3.5, colour) +
  pen.box(x - width * 0.32, y + width * 0.26 + 14, width * 0.64, 5, 2.5, colour, 'opacity=".7"')

/**
 * Each place is x, y and a turn in degrees. SVG rotates first and translates second, so a piece
 * drawn around 0,0 turns on its own centre and then lands at x, y. The blur is in the group and
 * turns too: at 40 degrees its offset of 3,13 becomes about -6,12.
 */
const scattered = (pen: Pen, places: [number, number, number][], draw: (pen: Pen) => string) =>
  places
    .map(
      ([x, y, turn]) =>
        `<g transform="translate(${x} ${y}) rotate(${turn})">${pen.blur(3, 13, 22, 7)}${draw(pen)}</g>`,
    )
    .join('')

const nut = (pen: Pen) =>
  pen.path('M-16 2 Q-12 -12 4 -11 Q18 -8 16 3 Q12 13 -2 12 Q-14 12 -16 2 Z', pen.ball('#c98f55')) +
  pen.line('M-10 2 Q0 -5 11 0', '#8f5d33', 1.6, 'opacity=".6"')

/**
 * marks is called with each fruit's centre, after the body and, in the heap, before the white
 * highlight. It gets no radius, so its offsets have to suit radii from 20 to 38.
 */
function fruit(pen: Pen, colour: string, marks: (x: number, y: number) => string) {
  const heap: [number, number, number][] = [
    [132, 196, 34],
    [200, 186, 36],
    [268, 196, 34],
    [164, 222, 38],
    [236, 222, 38],
  ]
  // The basket is painted after the heap to hide its lower part: the rim is at y 228, while a
  // fruit at y 222 with radius 38 reaches 260. Upright slats are pulled 12 percent towards x 200,
  // so 112 at the top becomes about 122.6 at the bottom. The loose fruits rest on one level, since
  // 318 + 24 and 322 + 20 both give 342.
  return (
    pen.onFloor(200, 270) +
    heap
      .map(
        ([x, y, r]) =>
          pen.oval(x, y, r, r, pen.ball(colour)) +
          marks(x, y) +
          pen.blur(x - 12, y - 15, 12, 9, '#ffffff', 0.8),
      )
      .join('') +
    pen.path(
      'M82 228 H318 L298 336 Q296 342 288 342 H112 Q104 342 102 336 Z',
      pen.down('#dfb27c', '#b5824e'),
    ) +
    [0, 1, 2]
      .map((row) =>
        pen.line(`M${86 + row * 6} ${250 + row * 28} H${314 - row * 6}`, '#8f6238', 2.4, 'opacity=".5"'),
      )
      .join('') +
    [112, 146, 180, 220, 254, 288]
      .map((x) => pen.line(`M${x} 230 L${200 + (x - 200) * 0.88} 340`, '#8f6238', 2, 'opacity=".34"'))
      .join('') +
    pen.box(158, 264, 84, 46, 6, '#fffaf0') +
    pen.text(200, 294, 21, '田间一味', '#7a5230', 'font-weight="600"') +
    [
      [66, 318, 24],
      [338, 322, 20],
    ]
      .map(
        ([x, y, r]) =>
          pen.onFloor(x!, r! * 2, y! + r!) + pen.oval(x!, y!, r!, r!, pen.ball(colour)) + marks(x!, y!),
      )
      .join('')
  )
}

const stalk = (x: number, y: number) =>
  `<path d="M${x} ${y - 26} q2 -12 8 -15" stroke="#7a5230" stroke-width="4" fill="none" stroke-linecap="round"/><path d="M${x + 4} ${y - 34} q14 -14 24 -4 q-10 12 -24 4 Z" fill="#7ea85a"/>`

/**
 * Scaling is applied before the translation, so x and y stay in picture units. At size 1.05 the
 * tip, 28 below the centre, lies 29.4 below y.
 */
const berry = (pen: Pen, x: number, y: number, size = 1) =>
  `<g transform="translate(${x} ${y}) scale(${size})">${pen.path('M-22 -10 Q-20 -24 0 -22 Q20 -24 22 -10 Q20 16 0 28 Q-20 16 -22 -10 Z', pen.ball('#d93a3f'))}${[
    [-10, -6],
    [2, -10],
    [12, -4],
    [-4, 4],
    [8, 8],
    [-12, 8],
    [0, 16],
  ]
    .map(([sx, sy]) => pen.oval(sx!, sy!, 1.5, 2.2, '#f7d98a'))
    .join(
      '',
    )}${pen.path('M-18 -18 L-4 -20 L0 -32 L5 -20 L18 -18 L6 -12 L0 -8 L-6 -12 Z', '#6f9a4a')}${pen.blur(-9, -10, 8, 7, '#ffffff', 0.8)}</g>`

const candy = (pen: Pen) =>
  pen.path('M-13 -7 L-24 -11 V11 L-13 7 Z M13 -7 L24 -11 V11 L13 7 Z', pen.tone(0.2)) +
  pen.box(-14, -9, 28, 18, 6, pen.aslant('#ffffff', pen.tone(0.3))) +
  pen.line('M-6 -8 V8 M4 -8 V8', pen.colour, 4)

const jerky = (pen: Pen) =>
  pen.path('M-22 -6 Q-8 -14 6 -9 Q20 -12 24 0 Q16 12 2 8 Q-14 14 -23 5 Z', pen.ball('#9c4630')) +
  pen.line('M-14 -2 Q0 -6 16 -1 M-12 4 Q2 2 14 4', '#d8785a', 1.6)

/**
 * piece is called twice for the front of the pack and once for each of the four places on the
 * floor. It must draw around 0,0, because only transforms position it.
 */
function pouch(pen: Pen, piece: (pen: Pen) => string): string {
  // The 22 ridges form one path from x 114 to 114 + 21 * 8 = 282, inside the band that spans 110
  // to 290. The gleam crosses the whole front, so it follows the label but precedes the loose
  // pieces.
  return (
    pen.onFloor(200, 210) +
    pen.path('M112 92 H288 L302 330 Q200 352 98 330 Z', pen.round()) +
    pen.box(110, 82, 180, 22, 3, pen.tone(-0.12)) +
    pen.line(
      Array.from({ length: 22 }, (_, index) => `M${114 + index * 8} 88 V98`).join(' '),
      pen.tone(-0.3),
      1.4,
    ) +
    pen.oval(200, 116, 9, 4, pen.tone(-0.4)) +
    pen.path('M122 140 H278 L284 250 Q200 270 116 250 Z', '#fffaf0') +
    label(pen, 200, 172, 92, pen.tone(-0.25)) +
    pen.oval(200, 290, 38, 22, pen.tone(-0.25)) +
    `<g transform="translate(192 288)">${piece(pen)}</g><g transform="translate(212 294) scale(.8)">${piece(pen)}</g>` +
    pen.gleam('M124 110 L136 110 L130 330 L112 326 Z', 0.34) +
    scattered(
      pen,
      [
        [70, 332, 20],
        [326, 330, -24],
        [348, 348, 40],
        [98, 352, -8],
      ],
      piece,
    )
  )
}

export const food: Record<string, Drawing> = {
  // Here pouch means the module function, not this key, because object keys are not in scope
  // inside the arrow. The same holds for jerky below.
  pouch: (pen) => pouch(pen, nut),
  candies: (pen) => pouch(pen, candy),
  jerky: (pen) => pouch(pen, jerky),

  pastry(pen) {
    const one = (x: number, y: number, r: number) =>
      pen.oval(x, y, r, r * 0.74, pen.ball('#e2a144')) +
      pen.oval(x, y - r * 0.16, r * 0.84, r * 0.5, '#f2bd5c', 'opacity=".8"') +
      [
        [-8, -8],
        [3, -11],
        [12, -6],
        [-2, -3],
        [8, 0],
      ]
        .map(([dx, dy]) => pen.oval(x + dx!, y + dy! - 4, 1.7, 2.6, '#3f3833'))
        .join('') +
      pen.blur(x - r * 0.3, y - r * 0.4, r * 0.5, r * 0.22, '#ffffff', 0.9)
    return (
      pen.onFloor(200, 280) +
      pen.oval(200, 318, 150, 30, pen.down('#ffffff', '#d8d3dd')) +
      pen.oval(200, 312, 132, 23, '#f4f0ea') +
      one(136, 282, 45) +
      one(262, 282, 45) +
      one(200, 244, 46) +
      one(200, 298, 47) +
      pen.path('M270 292 L318 300 Q318 332 290 336 Q262 334 262 308 Z', '#e9b868') +
      pen.oval(292, 312, 17, 15, pen.ball('#ef7d2b'))
    )
  },

  // The faces share corners such as 262,92, so a corner has to be moved in every path that uses
  // it. The label is shifted down 14 before the skew, which lifts a point by x * tan 5 degrees:
  // about 16 at x 186, so its centre ends near y 176, close to the 178 passed in.
  snackbox: (pen) =>
    pen.onFloor(200, 220) +
    pen.path('M112 110 L262 92 V330 L112 340 Z', pen.aslant(pen.tone(0.2), pen.tone(-0.1))) +
    pen.path('M262 92 L304 112 V338 L262 330 Z', pen.tone(-0.28)) +
    pen.path('M112 110 L262 92 L304 112 L156 128 Z', pen.tone(0.5)) +
    pen.path('M112 110 L262 92 V120 L112 138 Z', pen.tone(-0.18)) +
    `<g transform="skewY(-5) translate(0 14)">${label(pen, 186, 178, 90)}</g>` +
    [
      [160, 288],
      [206, 276],
      [184, 306],
    ]
      .map(
        ([x, y]) =>
          pen.box(x! - 24, y! - 18, 48, 36, 6, pen.aslant('#f3d6a0', '#dcae68')) +
          [-12, 0, 12]
            .map(
              (dx) =>
                pen.oval(x! + dx, y! - 6, 1.8, 1.8, '#a9793f') +
                pen.oval(x! + dx, y! + 6, 1.8, 1.8, '#a9793f'),
            )
            .join(''),
      )
      .join(''),

  cookietin: (pen) =>
    pen.onFloor(200, 260) +
    pen.path('M86 226 V302 Q86 344 200 344 Q314 344 314 302 V226 Z', pen.round()) +
    pen.line('M88 276 Q200 322 312 276', '#e9c979', 4) +
    pen.oval(200, 226, 114, 40, pen.tone(-0.3)) +
    pen.oval(200, 222, 104, 33, '#f6ead2') +
    [
      [140, 214],
      [184, 206],
      [230, 208],
      [262, 222],
      [160, 232],
      [206, 230],
      [240, 236],
    ]
      .map(
        ([x, y]) =>
          pen.oval(x!, y!, 25, 13, pen.ball('#e3ac5e')) +
          pen.line(`M${x! - 12} ${y! - 2} Q${x!} ${y! + 8} ${x! + 12} ${y! - 2}`, '#b87f3c', 2),
      )
      .join('') +
    pen.text(200, 314, 22, '谷小满', '#f3ddb0', 'font-weight="600"') +
    `<g transform="rotate(-16 270 110)">${pen.oval(270, 124, 92, 34, pen.tone(-0.2))}${pen.oval(270, 114, 92, 34, pen.ball())}${pen.oval(270, 112, 64, 22, 'none', 'stroke="#e9c979" stroke-width="3"')}</g>`,

  // One group turns bar, foil and wrapper together. The wrapper starts at 206 and the foil ends at
  // 212, an overlap that leaves no gap between them.
  chocolate: (pen) =>
    pen.onFloor(200, 240) +
    `<g transform="rotate(-9 200 230)">${pen.box(122, 84, 156, 130, 5, pen.aslant('#7a5040', '#42291f'))}${[0, 1, 2].map((column) => [0, 1].map((row) => pen.box(130 + column * 49, 92 + row * 56, 42, 48, 4, pen.aslant('#8a5d4a', '#4c3026'))).join('')).join('')}${pen.path('M114 196 L126 188 L140 200 L156 188 L172 200 L188 188 L204 200 L220 188 L236 200 L252 188 L268 200 L286 190 V212 H114 Z', '#dfe2e7')}${pen.box(112, 206, 176, 126, 6, pen.aslant(pen.tone(0.14), pen.tone(-0.2)))}${label(pen, 200, 240, 92, '#f3ddb0')}</g>`,

  oranges: (pen) => fruit(pen, '#f59a2e', (x, y) => pen.oval(x + 4, y - 6, 3, 2.4, '#7ea85a')),
  apples: (pen) => fruit(pen, '#d2443f', stalk),
  // The tray is painted over the seven berries at opacity .62, so their lower parts show through.
  // The last two lie outside it and therefore come afterwards.
  strawberries: (pen) =>
    pen.onFloor(200, 270) +
    [
      [130, 226],
      [176, 214],
      [224, 214],
      [270, 226],
      [152, 246],
      [200, 238],
      [248, 246],
    ]
      .map(([x, y]) => berry(pen, x!, y!, 1.05))
      .join('') +
    pen.path('M84 246 H316 L300 330 Q298 342 284 342 H116 Q102 342 100 330 Z', '#ffffff', 'opacity=".62"') +
    pen.line('M84 246 H316', '#ffffff', 5) +
    pen.line('M112 262 L122 330 M288 262 L278 330', '#ffffff', 5, 'opacity=".8"') +
    berry(pen, 72, 318, 0.95) +
    berry(pen, 340, 322, 0.9),

  ricebag: (pen) =>
    pen.onFloor(200, 230) +
    pen.path(
      'M112 118 Q200 98 288 118 Q310 220 300 330 Q200 350 100 330 Q90 220 112 118 Z',
      pen.round('#f3ead8'),
    ) +
    pen.path(
      'M150 112 Q140 84 128 72 Q200 84 272 72 Q260 84 250 112 Q200 104 150 112 Z',
      pen.round('#eadfc9'),
    ) +
    pen.line('M148 112 Q200 102 252 112', pen.colour, 7) +
    pen.path('M122 166 H278 V276 H122 Z', pen.colour) +
    pen.text(200, 232, 46, '稻花香', '#fffaf0', 'font-weight="700"') +
    pen.text(200, 260, 15, '五常 · 当季新米', '#fffaf0') +
    Array.from({ length: 34 }, (_, index) => {
      // Each grain turns 2.4 radians further, close to the golden angle, while its distance grows
      // with the square root of index, which spreads the grains evenly without rows. Scaling y by
      // 2.2 instead of 8 flattens the disc onto the floor.
      const x = 318 + Math.cos(index * 2.4) * Math.sqrt(index) * 8
      const y = 342 + Math.sin(index * 2.4) * Math.sqrt(index) * 2.2
      // The remainder is 0 for every third grain, which gets the darker colour. Without its own
      // centre in the rotation, a grain would swing around the picture's origin.
      return pen.oval(
        x,
        y,
        4.6,
        2.2,
        index % 3 ? '#fffdf6' : '#f0e8d8',
        `transform="rotate(${index * 47} ${x} ${y})"`,
      )
    }).join(''),

  honey: (pen) =>
    pen.onFloor(200, 190) +
    pen.path(
      'M120 156 Q108 170 108 190 V312 Q108 340 138 340 H262 Q292 340 292 312 V190 Q292 170 280 156 Z',
      pen.round(),
    ) +
    pen.box(122, 120, 156, 38, 8, pen.round('#c98f55')) +
    pen.path('M126 200 H274 V292 H126 Z', '#fffaf0') +
    label(pen, 200, 226, 80, '#b5824e') +
    pen.gleam('M120 176 Q114 186 116 200 V310 Q118 324 124 326 V180 Z', 0.7) +
    `<g transform="rotate(24 330 250)">${pen.box(324, 150, 10, 130, 5, '#c98f55')}${[0, 1, 2, 3, 4].map((ring) => pen.box(312, 268 + ring * 12, 34, 9, 4.5, pen.round('#b5824e'))).join('')}</g>`,

  // A strand is 88 wide, so the ninth runs from 126 + 8 * 9 = 198 to 286, exactly the right edge
  // of the surface oval. The remainder by 3 cycles the starting height through 160, 165 and 170.
  noodles: (pen) =>
    pen.onFloor(200, 210) +
    pen.path('M104 168 H296 L276 328 Q274 340 260 340 H140 Q126 340 124 328 Z', pen.round()) +
    pen.path('M112 226 H288 L282 280 H118 Z', '#fffaf0') +
    pen.text(200, 264, 30, '拌 面', pen.tone(-0.3), 'font-weight="700"') +
    pen.oval(200, 168, 98, 26, '#fffaf0') +
    pen.oval(200, 166, 86, 20, '#e9b868') +
    Array.from({ length: 9 }, (_, index) =>
      pen.line(`M${126 + index * 9} ${160 + (index % 3) * 5} q22 12 44 0 t44 2`, '#f7dc9a', 3.6),
    ).join('') +
    pen.oval(170, 160, 13, 8, '#ef8a6a') +
    pen.oval(222, 158, 12, 8, '#7ea85a') +
    pen.oval(240, 168, 8, 5, '#7ea85a') +
    pen.line('M180 148 L276 60 M194 150 L296 72', '#9b6a45', 6),
}
