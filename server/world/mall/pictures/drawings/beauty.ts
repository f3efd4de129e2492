/*
 * Draws cosmetics as SVG, one function for each name in a record. Markup is joined from back to
 * front, starting with the floor shadow, so the order of the strings decides what covers what.
 * Glass is suggested by layers that are not quite opaque, and small helpers supply the printed
 * label, the scattered petals, the tube and the open compact. Most shades follow the pen's colour,
 * while caps, labels and gold trim are largely fixed.
 */
import type { Drawing } from '../Drawing'
import type { Pen } from '../Pen'

const GOLD = '#e0bd7c'

/** A few words in the manner of cosmetics: a name and thin lines. */
const print = (pen: Pen, x: number, y: number, name: string, colour = pen.tone(-0.5)) =>
  pen.text(x, y, 19, name, colour, 'letter-spacing="3"') +
  pen.box(x - 22, y + 12, 44, 1.6, 0.8, colour, 'opacity=".7"') +
  pen.box(x - 15, y + 19, 30, 1.6, 0.8, colour, 'opacity=".5"')

/**
 * Drawn around the origin and then placed. SVG applies the rotation first and the translation
 * second, so `turn` spins the petal on the spot instead of swinging it across the picture. The
 * small shadow is inside the group and turns along.
 */
const petal = (pen: Pen, x: number, y: number, turn: number, colour: string) =>
  `<g transform="translate(${x} ${y}) rotate(${turn})">${pen.blur(4, 8, 16, 6)}${pen.path('M-15 0 Q-6 -13 12 -8 Q20 2 8 9 Q-8 12 -15 0 Z', pen.aslant('#ffffff', colour))}</g>`

/**
 * Two petals lie on each side, with the middle left free for the product. They are added last in
 * the drawings that use them, so they lie in front.
 */
const petals = (pen: Pen, colour = pen.colour) =>
  petal(pen, 74, 334, 10, colour) +
  petal(pen, 98, 350, -30, colour) +
  petal(pen, 322, 338, 40, colour) +
  petal(pen, 344, 348, -12, colour)

/**
 * The tube stands on its cap and is drawn in coordinates of its own, in which the cap ends at 70.
 */
function tube(pen: Pen, x = 200, size = 1, name = '汀兰') {
  const drawn =
    pen.path('M-52 -190 H52 L40 24 H-40 Z', pen.round(pen.tone(0.3))) +
    pen.box(-54, -204, 108, 18, 2, pen.tone(0.06)) +
    pen.box(-40, 24, 80, 46, 7, pen.round('#fffaf0')) +
    print(pen, 0, -96, name) +
    pen.path('M-50 -40 Q0 -62 46 -34 L41 24 H-41 Z', pen.colour, 'opacity=".5"')
  // Moving by 340 - 70 * size puts the cap's lower end on the floor at any size: at 0.78 the
  // origin is at 285.4, and 54.6 below it is 340.
  return `<g transform="translate(${x} ${340 - 70 * size}) scale(${size})">${drawn}</g>`
}

/**
 * The tilted lid with its mirror comes first, because the base overlaps it. Two equal ovals, 10
 * apart in height, give the base its thickness, and a darker oval behind the powder makes the pan
 * look sunken. `inside` is painted last, on top of the powder.
 */
const compactCase = (pen: Pen, inside: string) =>
  pen.onFloor(200, 250) +
  `<g transform="rotate(-4 200 180)">${pen.oval(200, 172, 104, 100, pen.aslant('#fffaf0', '#cbb9ae'))}${pen.oval(200, 172, 88, 84, pen.aslant('#dfeaf2', '#f8fbfd'))}${pen.path('M140 130 Q170 96 214 94 L150 214 Q126 170 140 130 Z', '#fff', 'opacity=".7"')}</g>` +
  pen.oval(200, 306, 122, 42, '#bda99e') +
  pen.oval(200, 296, 122, 42, pen.aslant('#fffaf0', '#dccbc0')) +
  pen.oval(200, 294, 98, 31, pen.tone(-0.16)) +
  pen.oval(200, 296, 94, 28, pen.aslant(pen.tone(0.24), pen.tone(-0.06))) +
  inside

export const beauty: Record<string, Drawing> = {
  // The contents repeat the lower outline of the bottle from 236 down, so both paths must be
  // changed together. The pipette is painted on top at partial opacity and so seems to stand in
  // the glass. Drops are given as x, y and r and drawn flat: an r of 12 becomes 15.6 by 8.64, with
  // a light patch shifted up and to the left.
  dropper: (pen) =>
    pen.onFloor(200, 170) +
    pen.path(
      'M146 188 Q146 172 162 172 H238 Q254 172 254 188 V318 Q254 340 232 340 H168 Q146 340 146 318 Z',
      pen.round(pen.tone(0.16)),
      'opacity=".94"',
    ) +
    pen.path(
      'M146 236 Q200 246 254 236 V318 Q254 340 232 340 H168 Q146 340 146 318 Z',
      pen.tone(-0.06),
      'opacity=".5"',
    ) +
    pen.box(196, 150, 8, 150, 4, '#ffffff', 'opacity=".65"') +
    pen.box(166, 128, 68, 46, 5, pen.round('#f4f0ea')) +
    pen.path('M180 128 V82 Q180 58 200 58 Q220 58 220 82 V128 Z', pen.round('#d8d2d8')) +
    pen.box(164, 120, 72, 10, 3, pen.round(GOLD)) +
    print(pen, 200, 228, '汀兰') +
    pen.gleam('M154 190 Q154 182 162 180 V322 Q156 318 154 308 Z', 0.75) +
    [
      [92, 336, 12],
      [114, 346, 7],
      [306, 342, 14],
      [330, 334, 6],
    ]
      .map(
        ([x, y, r]) =>
          pen.oval(x!, y!, r! * 1.3, r! * 0.72, pen.ball(pen.tone(0.4)), 'opacity=".85"') +
          pen.blur(x! - 3, y! - 3, r! * 0.6, r! * 0.3, '#ffffff', 0.95),
      )
      .join(''),

  // The lid leans against the right side: it is a group turned by -18 degrees and is painted after
  // the jar because it overlaps it.
  cream: (pen) =>
    pen.onFloor(200, 230) +
    pen.path('M104 222 H296 V306 Q296 340 262 340 H138 Q104 340 104 306 Z', pen.round(pen.tone(0.3))) +
    pen.oval(200, 222, 96, 26, pen.tone(-0.1)) +
    pen.oval(200, 218, 84, 20, '#fffdf8') +
    pen.path(
      'M150 214 Q176 196 204 212 Q232 198 252 216 Q220 232 200 222 Q176 234 150 214 Z',
      pen.down('#ffffff', '#ece4d8'),
    ) +
    print(pen, 200, 280, '汀兰') +
    `<g transform="rotate(-18 292 140)">${pen.path('M220 146 V116 Q220 84 292 84 Q364 84 364 116 V146 Q364 174 292 174 Q220 174 220 146 Z', pen.round('#f8f4ec'))}${pen.oval(292, 112, 72, 25, pen.ball('#fbf8f2'))}${pen.line('M222 146 Q292 186 362 146', GOLD, 3)}</g>` +
    petals(pen),

  tube: (pen) => pen.onFloor(200, 130) + tube(pen) + petals(pen),

  // Three sachets turn around the same point near their lower end, the last one in front. The face
  // and the words are in a second group with the same 10 degrees as that front sachet, so the two
  // angles must stay equal for the print to lie straight on it.
  masks: (pen) =>
    pen.onFloor(200, 250) +
    [
      [-15, '#f3ead8'],
      [-2, pen.tone(0.34)],
      [10, pen.colour],
    ]
      .map(
        ([turn, colour]) =>
          `<g transform="rotate(${turn} 200 330)">${pen.path('M118 98 H282 V334 H118 Z', pen.aslant(pen.tone(0.3, String(colour)), pen.tone(-0.1, String(colour))))}${pen.line('M118 112 H282 M118 320 H282', '#ffffff', 2, 'opacity=".6"')}</g>`,
      )
      .join('') +
    `<g transform="rotate(10 200 330)">${pen.path('M200 152 Q252 152 250 208 Q246 262 200 282 Q154 262 150 208 Q148 152 200 152 Z', '#fffdf8')}${pen.oval(178, 200, 12, 6, pen.tone(-0.1))}${pen.oval(222, 200, 12, 6, pen.tone(-0.1))}${pen.line('M188 242 Q200 250 212 242', pen.tone(-0.1), 4)}${pen.text(200, 306, 15, '汀兰 · 面膜', '#fffaf0')}</g>`,

  // The lower end of the colour stick at 156 is tucked behind the gold ring, which starts at 152.
  // The cap is drawn upright and turned by 76 degrees so that it lies beside it, and has a floor
  // shadow of its own.
  lipstick: (pen) =>
    pen.onFloor(180, 110) +
    pen.path('M152 150 Q152 108 206 78 V156 H152 Z', pen.round()) +
    pen.path('M152 150 Q152 108 206 78 Q208 112 178 134 Q160 144 152 150 Z', pen.tone(0.28)) +
    pen.box(148, 152, 62, 62, 3, pen.round(GOLD)) +
    pen.box(140, 212, 78, 128, 6, pen.round('#3a3238')) +
    pen.line('M141 226 H217', GOLD, 2.4) +
    pen.onFloor(304, 100) +
    `<g transform="rotate(76 300 300)">${pen.box(262, 232, 76, 132, 7, pen.round('#3a3238'))}${pen.line('M263 352 H337', GOLD, 2.4)}</g>` +
    pen.path('M52 306 Q72 286 100 300 Q118 310 96 322 Q62 334 52 306 Z', pen.ball(), 'opacity=".9"') +
    pen.blur(76, 300, 20, 5, '#ffffff', 0.7),

  // The clip repeats the powder's oval from the shared case, centred at 200,296 with radii of 94
  // and 28, so it has to follow if that oval changes. The puff is left outside the clip because it
  // hangs over the edge.
  compact: (pen) =>
    compactCase(
      pen,
      pen.clip(
        'M106 296 A94 28 0 0 1 294 296 A94 28 0 0 1 106 296 Z',
        pen.line('M130 300 Q166 284 200 300 T270 296', pen.tone(0.5), 3, 'opacity=".6"'),
      ) + pen.path('M250 330 Q290 306 334 318 Q348 334 320 346 Q280 352 250 330 Z', pen.ball('#fbeee4')),
    ),

  palette(pen) {
    // Shades for the nine pans, row by row. Positive values are lighter than the pen's colour,
    // negative ones darker, and 0 is the colour itself. The gradient adds 0.1 or takes away 0.08,
    // and the results must stay within -1 and 1.
    const shades = [0.66, 0.44, 0.2, 0.3, 0, -0.16, -0.1, -0.34, -0.56]
    return (
      pen.onFloor(200, 270) +
      pen.path('M92 96 H308 L314 214 H86 Z', pen.aslant('#dfeaf2', '#fafcfd')) +
      pen.path('M150 100 H220 L170 210 H96 Z', '#ffffff', 'opacity=".6"') +
      pen.line('M92 96 H308 L314 214 H86 Z', pen.tone(-0.5), 7) +
      pen.path('M84 216 H316 L336 334 Q336 342 326 342 H74 Q64 342 64 334 Z', pen.tone(-0.5)) +
      shades
        .map((tone, index) => {
          // Rows nearer to the viewer are wider and their pans larger, which makes the tray
          // recede. Index 5 is in row 1, column 2: its spread is 67, so it lands at x 267 and y
          // 276.
          const row = Math.floor(index / 3)
          const spread = 62 + row * 5
          const x = 200 + ((index % 3) - 1) * spread
          // Even indexes get a patch of light, which spreads the five shiny pans in a chequered
          // pattern.
          return (
            pen.oval(
              x,
              240 + row * 36,
              25 + row * 1.6,
              13.4 + row,
              pen.aslant(pen.tone(tone + 0.1), pen.tone(tone - 0.08)),
            ) + (index % 2 ? '' : pen.blur(x - 6, 236 + row * 36, 15, 5, '#ffffff', 0.85))
          )
        })
        .join('')
    )
  },

  // The contents are inset by 14 on both sides, which leaves a visible wall of glass around them.
  // The label comes after the inner tube and hides its middle part.
  perfume: (pen) =>
    pen.onFloor(200, 190) +
    pen.box(118, 158, 164, 182, 20, pen.aslant('#ffffff', pen.tone(0.4)), 'opacity=".92"') +
    pen.box(132, 196, 136, 130, 12, pen.aslant(pen.tone(0.3), pen.tone(-0.05)), 'opacity=".8"') +
    pen.box(197, 150, 5, 166, 2, '#ffffff', 'opacity=".8"') +
    pen.box(180, 128, 40, 32, 3, pen.round(GOLD)) +
    pen.box(164, 68, 72, 64, 9, pen.round('#f6f1e9')) +
    pen.box(150, 228, 100, 58, 3, '#fffdf8') +
    pen.text(200, 254, 17, '绯色手记', '#5a4650', 'letter-spacing="2"') +
    pen.text(200, 273, 9, 'EAU DE TOILETTE', '#5a4650', 'letter-spacing="1"') +
    pen.gleam('M126 182 Q126 168 140 166 V328 Q128 326 126 314 Z', 0.8) +
    petals(pen, pen.tone(0.3)),

  // The sticks fan out from one point at 200,230. Their upper ends shift by 2.6 times the first
  // number, so -24 ends at x 137.6. They are drawn before the bottle, whose opacity of .86 lets
  // their lower ends shimmer through.
  diffuser: (pen) =>
    pen.onFloor(200, 180) +
    [
      [-24, 96],
      [-11, 74],
      [2, 66],
      [14, 78],
      [26, 100],
    ]
      .map(
        ([dx, y]) =>
          pen.line(`M200 230 L${200 + dx! * 2.6} ${y}`, '#c49a6c', 5) +
          pen.line(`M199 230 L${199 + dx! * 2.6} ${y}`, '#e3c39a', 1.6),
      )
      .join('') +
    pen.path(
      'M176 184 H224 V206 Q268 222 268 262 V314 Q268 340 242 340 H158 Q132 340 132 314 V262 Q132 222 176 206 Z',
      pen.round(pen.tone(0.34)),
      'opacity=".86"',
    ) +
    pen.path(
      'M132 268 H268 V314 Q268 340 242 340 H158 Q132 340 132 314 Z',
      pen.tone(-0.04),
      'opacity=".62"',
    ) +
    pen.box(172, 176, 56, 16, 4, pen.round(GOLD)) +
    pen.box(158, 262, 84, 54, 3, '#fffdf8') +
    pen.text(200, 294, 16, '绯色手记', '#5a4650', 'letter-spacing="1"') +
    petals(pen),

  // The tin stands left of the middle to make room for its lid. The flower's six petals turn
  // around the lid's own centre at 272,208, inside a group that tilts the whole lid.
  balm: (pen) =>
    pen.onFloor(190, 210) +
    pen.oval(190, 316, 96, 26, '#b7934f') +
    pen.path('M94 288 H286 V316 Q286 342 190 342 Q94 342 94 316 Z', pen.round(GOLD)) +
    pen.oval(190, 288, 96, 28, pen.tone(-0.1, GOLD)) +
    pen.oval(190, 288, 84, 23, pen.aslant('#fffdf4', pen.tone(0.4))) +
    pen.line('M130 286 Q170 276 206 290 T254 284', '#ffffff', 4, 'opacity=".8"') +
    `<g transform="rotate(-20 272 200)">${pen.oval(272, 216, 92, 80, '#b7934f')}${pen.oval(272, 208, 92, 80, pen.aslant('#f3dfb0', GOLD))}${pen.oval(272, 208, 74, 63, 'none', 'stroke="#b7934f" stroke-width="2"')}${[0, 60, 120, 180, 240, 300].map((turn) => pen.oval(272, 186, 9, 19, pen.tone(0.1), `transform="rotate(${turn} 272 208)"`)).join('')}${pen.oval(272, 208, 8, 8, '#fffaf0')}</g>`,

  // Collar, stem and head overlap by 2 where they meet, so that no gap shows between them.
  pump: (pen) =>
    pen.onFloor(200, 170) +
    pen.path(
      'M128 188 Q128 154 164 150 H236 Q272 154 272 188 V312 Q272 340 244 340 H156 Q128 340 128 312 Z',
      pen.round(pen.tone(0.16)),
    ) +
    pen.box(176, 122, 48, 30, 5, pen.round('#fffaf0')) +
    pen.box(194, 86, 12, 38, 3, pen.round('#e6e0d8')) +
    pen.path(
      'M148 70 Q148 62 158 62 H222 Q232 62 232 72 V88 H168 Q164 88 162 94 L154 94 Q148 84 148 70 Z',
      pen.round('#fffaf0'),
    ) +
    pen.box(148, 204, 104, 104, 4, '#fffdf8') +
    print(pen, 200, 246, '汀兰', pen.tone(-0.45)) +
    pen.oval(200, 288, 9, 9, pen.colour) +
    pen.gleam('M136 192 Q136 172 150 164 V326 Q136 324 136 308 Z', 0.55) +
    petals(pen),

  // The tubes stand 70 apart, from 95 to 305, with sizes alternating between 0.78 and 0.86.
  handcreams: (pen) =>
    pen.onFloor(200, 280) +
    ['#f2c0cb', '#b7a3d6', '#a5d8c3', '#f2d467']
      .map((colour, index) => {
        // The tube takes its shades from the pen, so a translucent shape on top gives each one its
        // own colour. That shape is narrow enough for the smaller size. The name is written after
        // it, or the tint would dull the letters.
        const own = tube(pen, 95 + index * 70, 0.78 + (index % 2) * 0.08, '')
        return (
          `<g>${own}</g>` +
          pen.path(
            `M${95 + index * 70 - 38} 150 H${95 + index * 70 + 38} L${95 + index * 70 + 32} 286 H${95 + index * 70 - 32} Z`,
            colour,
            'opacity=".62"',
          ) +
          pen.text(95 + index * 70, 220, 17, '汀兰', '#5a4650')
        )
      })
      .join(''),
}
