/*
 * Draws drinks and their packaging as SVG markup, each entry joining pen shapes from back to
 * front. Small helpers build labels, leaves, fruit slices and a bottle at a given place, and
 * entries combine them with their own outlines. The helpers cast no floor shadow, apart from the
 * one that repeats a drawing three times and the tea caddy, which is a whole picture, so other
 * entries begin with their own. Vessels standing beside the main object get a second shadow of
 * their own.
 */
import type { Drawing } from '../Drawing'
import type { Pen } from '../Pen'

/**
 * Here x is the centre but y the top edge. The marks are fractions of the size: for the bottle's
 * 200, 206, 116, 92 the emblem sits at y of about 235 with a radius of 13.8 and the wide bar
 * starts at 165.2. The default ink is worked out from the pen on each call.
 */
const sticker = (
  pen: Pen,
  x: number,
  y: number,
  width: number,
  height: number,
  colour = '#fffaf0',
  ink = pen.tone(-0.3),
) =>
  pen.box(x - width / 2, y, width, height, 4, pen.round(colour, 0.5)) +
  pen.oval(x, y + height * 0.32, height * 0.15, height * 0.15, ink) +
  pen.box(x - width * 0.3, y + height * 0.58, width * 0.6, 6, 3, ink) +
  pen.box(x - width * 0.2, y + height * 0.74, width * 0.4, 4, 2, ink, 'opacity=".6"')

/** One in front, the others in its shade behind. */
const trio = (pen: Pen, drawn: string) =>
  pen.onFloor(200, 270) +
  `<g transform="translate(-62 22) scale(.92)">${drawn}</g><g transform="translate(94 22) scale(.92)">${drawn}</g>${drawn}`

/**
 * The shape starts at the origin, and SVG applies the rotation before the move. So x and y mark
 * the foot of the leaf, and turn swings it around that point. Its greens are fixed.
 */
const leaf = (pen: Pen, x: number, y: number, turn: number) =>
  `<g transform="translate(${x} ${y}) rotate(${turn})">${pen.path('M0 0 Q18 -16 40 -4 Q24 14 0 0 Z', pen.aslant('#9dc07a', '#5f8a4a'))}${pen.line('M2 0 Q20 -4 36 -4', '#4c7340', 1.2)}</g>`

/**
 * Eight wedges 45 degrees apart, each about 37 degrees wide, leave pale gaps between the segments.
 * They reach about 23 units from the centre, inside the pale disc of 25, so a ring of pith remains
 * under the rind.
 */
const slice = (pen: Pen, x: number, y: number, colour: string) =>
  pen.oval(x, y, 30, 30, colour) +
  pen.oval(x, y, 25, 25, '#fff4dc') +
  [0, 45, 90, 135, 180, 225, 270, 315]
    .map(
      (turn) =>
        `<path d="M${x} ${y} l-7 -21 q7 -4 14 0 Z" fill="${colour}" opacity=".85" transform="rotate(${turn} ${x} ${y})"/>`,
    )
    .join('')

/**
 * Both colours come from the caller. The half-clear white box is clipped to the outline and
 * lightens only the neck and shoulders down to y = 140.
 */
function bottle(pen: Pen, juice: string, cap: string) {
  // The straight sides are at x = 142 and 258, exactly the 116 of the label's width; a wider
  // bottle needs a wider label.
  const d =
    'M178 110 H222 V132 Q258 150 258 190 V318 Q258 340 238 340 H162 Q142 340 142 318 V190 Q142 150 178 132 Z'
  return (
    pen.path(d, pen.round(juice)) +
    pen.clip(d, pen.box(140, 100, 120, 40, 0, '#ffffff', 'opacity=".5"')) +
    pen.box(174, 84, 52, 28, 6, pen.round(cap)) +
    sticker(pen, 200, 206, 116, 92) +
    pen.gleam('M152 186 Q152 164 170 152 Q160 170 160 200 V318 H152 Z', 0.6)
  )
}

function caddy(pen: Pen) {
  // The lid overlaps the top of the body and so follows it. In the cup, the tea is a smaller
  // ellipse one unit below the rim, which leaves the rim visible all around.
  return (
    pen.onFloor(190, 180) +
    pen.box(112, 116, 150, 224, 12, pen.round()) +
    pen.box(108, 92, 158, 52, 12, pen.round(pen.tone(-0.18))) +
    pen.line('M112 146 H262', '#e9c979', 3) +
    pen.box(146, 176, 82, 132, 4, '#fffaf0') +
    pen.text(187, 224, 34, '云', pen.tone(-0.4), 'font-weight="700"') +
    pen.text(187, 264, 34, '岭', pen.tone(-0.4), 'font-weight="700"') +
    pen.box(174, 280, 26, 16, 2, '#b8433a') +
    pen.onFloor(310, 70, 342) +
    pen.path('M276 296 H346 Q344 340 311 340 Q278 340 276 296 Z', pen.round('#f4efe6')) +
    pen.oval(311, 296, 35, 9, '#fffdf8') +
    pen.oval(311, 297, 29, 6.4, '#c9a04c') +
    leaf(pen, 70, 336, -12) +
    leaf(pen, 60, 348, 14)
  )
}

export const drinks: Record<string, Drawing> = {
  caddy,

  // Three faces share their corner points, and the lid comes last to cover the top of the front.
  // The emblem is skewed by 7 degrees because the front's top edge rises 20 over 152, about 7.5
  // degrees. The shift of 24 down makes up for the lift of about 22 that the skew causes at x =
  // 180.
  teabox: (pen) =>
    pen.onFloor(200, 240) +
    pen.path('M104 170 L256 150 V330 L104 340 Z', pen.aslant(pen.tone(0.26), pen.tone(-0.08))) +
    pen.path('M256 150 L308 172 V340 L256 330 Z', pen.tone(-0.24)) +
    pen.path('M104 170 L256 150 L308 172 L158 194 Z', pen.tone(0.56)) +
    `<g transform="skewY(-7) translate(0 24)">${pen.oval(180, 246, 44, 44, '#fffaf0')}${pen.oval(174, 246, 24, 24, pen.ball('#f08c6c'))}${leaf(pen, 188, 230, -30)}</g>` +
    pen.line('M300 250 Q352 236 342 292', '#c9c1b4', 2) +
    pen.path('M318 292 H366 L360 338 H324 Z', '#fffaf0', 'opacity=".9"') +
    pen.path('M324 312 H360 L358 336 H326 Z', '#b98b4e', 'opacity=".6"'),

  // Each loose bean is drawn around the origin, then turned and moved to its place, so its crease
  // turns with it. The label follows the bag, and the bean emblem follows the label.
  coffeebag: (pen) =>
    pen.onFloor(200, 200) +
    pen.path('M120 110 H280 L290 326 Q200 348 110 326 Z', pen.round()) +
    pen.path('M120 110 L128 76 H272 L280 110 Z', pen.tone(-0.16)) +
    pen.line('M128 92 H272', '#e9c979', 7) +
    pen.oval(200, 134, 8, 8, pen.tone(-0.3)) +
    pen.box(136, 168, 128, 122, 5, '#fffaf0') +
    pen.path(
      'M200 186 Q228 198 220 222 Q210 244 200 244 Q190 244 180 222 Q172 198 200 186 Z',
      pen.tone(-0.2),
    ) +
    pen.line('M200 188 Q190 214 200 242', '#fffaf0', 3) +
    pen.text(200, 274, 17, '云南小粒', pen.tone(-0.4), 'font-weight="600"') +
    [
      [68, 336, 10],
      [92, 350, 60],
      [318, 340, -20],
      [342, 330, 30],
      [336, 352, 80],
    ]
      .map(
        ([x, y, turn]) =>
          `<g transform="translate(${x} ${y}) rotate(${turn})">${pen.oval(0, 0, 13, 8.6, pen.ball('#6f4a36'))}${pen.line('M-11 0 Q0 -4 11 0', '#3f281c', 1.8)}</g>`,
      )
      .join(''),

  // The rows are listed from back to front: the two cups at y = 286 must stay last to stand before
  // the other three. Only the final one takes the pen's colour. The rim is shaded from each cup's
  // own colour.
  minicups: (pen) =>
    pen.onFloor(200, 270) +
    [
      [96, 262, '#b3322f'],
      [200, 254, '#e8b544'],
      [304, 262, '#5da6c6'],
      [149, 286, '#44695a'],
      [251, 286, pen.colour],
    ]
      .map(
        ([x, y, colour]) =>
          pen.path(
            `M${Number(x) - 36} ${Number(y) - 6} H${Number(x) + 36} L${Number(x) + 27} ${Number(y) + 54} H${Number(x) - 27} Z`,
            pen.round(String(colour)),
          ) +
          pen.oval(Number(x), Number(y) - 7, 38, 11, pen.tone(0.5, String(colour))) +
          pen.oval(Number(x), Number(y) - 8, 26, 6.4, '#5e4133'),
      )
      .join('') +
    pen.line(
      'M178 216 Q166 194 180 172 M204 212 Q192 188 206 162 M230 216 Q220 196 232 176',
      '#ffffff',
      7,
      'opacity=".6"',
    ),

  // Front and side meet at x = 252. The coloured wave ends there at y = 244, and the side's band
  // begins at the same point, so the two have to move together. The milk starts 18 units below the
  // rim of the glass.
  carton: (pen) =>
    pen.onFloor(200, 200) +
    pen.path('M128 152 L160 96 H256 L286 152 Z', pen.tone(0.62)) +
    pen.box(158, 78, 100, 20, 3, pen.tone(0.4)) +
    pen.path('M128 152 H252 V340 H128 Z', pen.down('#ffffff', '#ece8ee')) +
    pen.path('M252 152 L286 152 V334 L252 340 Z', '#cdc8d6') +
    pen.path('M128 246 Q160 226 190 248 T252 244 V340 H128 Z', pen.aslant(pen.tone(0.14), pen.tone(-0.08))) +
    pen.path('M252 244 L286 236 V334 L252 340 Z', pen.tone(-0.26)) +
    pen.text(190, 206, 32, '麦浪', pen.tone(-0.2), 'font-weight="700"') +
    pen.oval(252, 124, 17, 12, pen.round()) +
    pen.onFloor(326, 56, 342) +
    pen.path('M298 268 H354 L348 340 H304 Z', '#ffffff', 'opacity=".6"') +
    pen.path('M300 286 H352 L348 338 H304 Z', pen.down('#fffdf8', '#eee6da')),

  // Bottle and fruit share the pen's colour, so the slices match the juice.
  juice: (pen) =>
    pen.onFloor(200, 180) +
    bottle(pen, pen.colour, pen.tone(-0.24)) +
    slice(pen, 96, 312, pen.colour) +
    slice(pen, 306, 318, pen.colour) +
    leaf(pen, 292, 290, -30),
  // The pen's colour goes into the wave, which is painted over the bottle and ends at y = 298,
  // level with the bottom of the label. In the group of three, scaling and shifting put the rear
  // bottles' centres at x = 122 and 278 and their bases at about 335, a little above the front
  // one's 340.
  water: (pen) =>
    trio(
      pen,
      bottle(pen, '#d3ecf5', '#5da6c6') +
        pen.path('M146 290 Q172 262 200 284 T254 276 V298 H146 Z', pen.colour, 'opacity=".7"'),
    ),

  // Each ellipse of the lid is smaller and one unit higher than the one before, which gives it
  // depth. The drops come last so that they lie over both metal and emblem.
  can: (pen) =>
    trio(
      pen,
      pen.path(
        'M150 128 Q142 136 142 148 V316 Q142 340 200 340 Q258 340 258 316 V148 Q258 136 250 128 Z',
        pen.round(),
      ) +
        pen.oval(200, 128, 50, 12, '#d9dce2') +
        pen.oval(200, 127, 41, 8.4, '#aeb3bb') +
        pen.oval(200, 126, 14, 4, '#e9ebef') +
        pen.oval(200, 232, 40, 40, '#fffaf0') +
        pen.oval(200, 232, 25, 25, pen.ball(pen.tone(-0.08))) +
        leaf(pen, 206, 212, -24) +
        pen.box(168, 288, 64, 7, 3.5, '#fffaf0') +
        [
          [160, 170],
          [176, 300],
          [234, 184],
          [246, 270],
          [156, 236],
        ]
          .map(([x, y]) => pen.oval(x!, y!, 2.6, 3.6, '#ffffff', 'opacity=".8"'))
          .join(''),
    ),

  // The label's 104 equals the bottle's width from 128 to 232. In the glass the wine's surface is
  // 39 to each side of 301, which meets the bowl's edges at 262 and 340. The clear bowl comes
  // before the wine, and the gleam comes last.
  wine: (pen) =>
    pen.onFloor(180, 150) +
    pen.path(
      'M162 46 H198 V150 Q232 172 232 214 V318 Q232 340 212 340 H148 Q128 340 128 318 V214 Q128 172 162 150 Z',
      pen.round(pen.tone(-0.3)),
    ) +
    pen.box(158, 40, 44, 62, 5, pen.round(pen.tone(-0.05))) +
    sticker(pen, 180, 214, 104, 88, '#f6ead2') +
    pen.gleam('M138 210 Q138 186 158 168 Q146 190 146 216 V316 H138 Z', 0.5) +
    pen.onFloor(300, 80, 342) +
    pen.path('M262 182 H340 Q344 254 301 262 Q258 254 262 182 Z', '#ffffff', 'opacity=".5"') +
    pen.path('M262 212 H340 Q336 252 301 258 Q266 252 262 212 Z', pen.colour, 'opacity=".85"') +
    pen.oval(301, 212, 39, 6, pen.tone(0.24)) +
    pen.line('M301 260 V334', '#ffffff', 5, 'opacity=".85"') +
    pen.oval(301, 338, 30, 5, '#ffffff', 'opacity=".85"') +
    pen.gleam('M270 190 Q268 226 282 246 Q274 226 276 190 Z', 0.8),
}
