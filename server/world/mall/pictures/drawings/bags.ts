/*
 * Draws bags, cases and wallets as SVG, one function for each name in a record. A drawing joins
 * strings from back to front, because later markup paints over earlier: the floor shadow comes
 * first, then mostly what lies behind the body, the body itself and its fittings. Shades are
 * derived from the pen's colour, while metal and some details keep fixed colours. Gradients and
 * clips are registered in the pen as a drawing runs, so the pen's definitions must be read
 * afterwards.
 */
import type { Drawing } from '../Drawing'
import type { Pen } from '../Pen'

/**
 * Fixed, so that the fittings stay metal whatever colour the bag has.
 */
const GOLD = '#e2bd72'

/**
 * The same path is stroked twice: a wide dark band, then a thin dashed line on top whose dashes
 * look like teeth. Swapping the two would hide the teeth.
 */
const zip = (pen: Pen, d: string) =>
  pen.line(d, pen.tone(-0.42), 6) + pen.line(d, '#d9dce2', 1.8, 'stroke-dasharray="3 3"')

const stitched = (pen: Pen, d: string) =>
  pen.line(d, pen.tone(0.5), 1.5, 'stroke-dasharray="5 4" opacity=".8"')

/**
 * The handle and the side straps come before the body, which covers their inner ends. `pocket` is
 * finished markup in the coordinates of the whole square. It goes on after the front pocket, which
 * would otherwise paint over it, and before the gleam.
 */
function backpack(pen: Pen, pocket = '') {
  const body = 'M104 164 Q104 92 200 92 Q296 92 296 164 L308 316 Q306 340 276 340 L124 340 Q94 340 92 316 Z'
  return (
    pen.onFloor(200, 230) +
    pen.line('M176 94 Q176 62 200 62 Q224 62 224 94', pen.tone(-0.3), 9) +
    pen.path('M92 210 Q66 220 70 320 L94 330 Z M308 210 Q334 220 330 320 L306 330 Z', pen.tone(-0.28)) +
    pen.cloth(body) +
    zip(pen, 'M112 200 Q108 112 200 112 Q292 112 288 200') +
    pen.path(
      'M122 216 H278 Q290 216 290 230 L294 310 Q292 324 276 324 L124 324 Q108 324 106 310 L110 230 Q110 216 122 216 Z',
      pen.down(pen.tone(0.12), pen.tone(-0.14)),
    ) +
    zip(pen, 'M122 234 H278') +
    pen.box(266, 234, 5, 22, 2, GOLD) +
    pocket +
    pen.gleam('M120 150 Q128 116 168 106 Q138 126 132 190 L120 190 Z', 0.22)
  )
}

/**
 * The shadow lies at 352 instead of the usual 340, because the wheels are centred at 342 with a
 * radius of 11 and so reach down to 353. The shell ends at 336 and hides the tops of the wheels.
 * Its seven ribs start 22.5 apart, from 126 to 261, each a dark strip with a narrow light one
 * along its left edge.
 */
function suitcase(pen: Pen) {
  return (
    pen.onFloor(200, 190, 352) +
    pen.line('M164 92 V44 Q164 36 172 36 H228 Q236 36 236 44 V92', '#b9bec6', 7) +
    pen.box(166, 30, 68, 13, 6, '#55555c') +
    [132, 252]
      .map((x) => pen.oval(x + 8, 342, 11, 11, '#3c3a42') + pen.oval(x + 8, 342, 4, 4, '#c3c7cd'))
      .join('') +
    pen.box(108, 84, 184, 252, 28, pen.round()) +
    [0, 1, 2, 3, 4, 5, 6]
      .map(
        (rib) =>
          pen.box(126 + rib * 22.5, 104, 9, 212, 4.5, pen.tone(-0.16), 'opacity=".55"') +
          pen.box(126 + rib * 22.5, 104, 3, 212, 1.5, pen.tone(0.5), 'opacity=".7"'),
      )
      .join('') +
    pen.line('M108 210 H292', pen.tone(-0.36), 4) +
    pen.box(176, 198, 48, 24, 7, '#d9dce2') +
    pen.box(186, 205, 28, 10, 4, '#7d8088') +
    pen.box(122, 98, 30, 7, 3, '#fffaf0', 'opacity=".8"')
  )
}

/**
 * Smoother than cloth: a slanted gradient without folds, with one patch of light and one of shadow
 * clipped to the outline. The patches have fixed places in the square, around 150,210 and 260,330,
 * so an outline far from there would get none of them.
 */
const leatherBag = (pen: Pen, d: string) =>
  pen.path(d, pen.aslant(pen.tone(0.22), pen.tone(-0.24))) +
  pen.clip(d, pen.blur(150, 210, 90, 40, '#ffffff', 0.4) + pen.blur(260, 330, 130, 50))

/**
 * The bag hangs between its two handles: the rear one is drawn before the cloth, which hides its
 * ends, and the front one after it. `print` is markup that goes on top of the cloth but under the
 * front handle.
 */
const tote = (pen: Pen, print: string) => {
  const d = 'M108 158 H292 L302 340 H98 Z'
  return (
    pen.onFloor(200, 220) +
    pen.line('M150 166 Q148 58 200 58 Q252 58 250 166', pen.tone(-0.26), 11) +
    pen.cloth(d, ['M120 180 Q132 260 118 336', 'M280 180 Q270 260 284 336']) +
    pen.line('M106 172 H294', pen.tone(-0.2), 1.6) +
    print +
    pen.line('M150 158 Q148 66 200 66 Q252 66 250 158', pen.tone(0.06), 11) +
    stitched(pen, 'M150 158 V190 M250 158 V190')
  )
}

/**
 * Uses fixed colours, so the picture stays the same on a bag of any colour. Each flower is one
 * oval, 6 above the centre, repeated at five turns of 72 degrees around that centre. The pale
 * middle comes last to cover where the petals meet. Number and String are needed because the rows
 * mix both types.
 */
const cat = (pen: Pen) =>
  pen.path(
    'M150 292 Q146 226 172 216 L176 196 L190 212 H210 L224 196 L228 216 Q254 226 250 292 Z',
    '#4b4754',
  ) +
  pen.oval(186, 232, 3.6, 4.6, '#f2d467') +
  pen.oval(214, 232, 3.6, 4.6, '#f2d467') +
  pen.path('M197 242 h6 l-3 4 z', '#f2a6b5') +
  pen.line('M250 290 Q282 286 272 252', '#4b4754', 9) +
  [
    [134, 286, '#f08c6c'],
    [150, 302, '#f2d467'],
    [252, 304, '#a5d8c3'],
    [272, 292, '#f2c0cb'],
  ]
    .map(
      ([x, y, colour]) =>
        pen.line(`M${x} ${y} V318`, '#7ea85a', 2.4) +
        [0, 72, 144, 216, 288]
          .map((turn) =>
            pen.oval(
              Number(x),
              Number(y) - 6,
              4.4,
              6,
              String(colour),
              `transform="rotate(${turn} ${x} ${y})"`,
            ),
          )
          .join('') +
        pen.oval(Number(x), Number(y), 3.4, 3.4, '#fffaf0'),
    )
    .join('')

export const bags: Record<string, Drawing> = {
  backpack: (pen) => backpack(pen, pen.box(180, 262, 40, 14, 4, pen.tone(0.4))),

  // Shares the whole body with the backpack and differs just in what is put on the front: a heart
  // and a pale strip near the bottom.
  schoolbag: (pen) =>
    backpack(
      pen,
      pen.path(
        'M200 300 L182 282 Q172 270 184 262 Q194 258 200 268 Q206 258 216 262 Q228 270 218 282 Z',
        '#fffaf0',
      ) + pen.box(112, 306, 176, 7, 3, '#fffaf0', 'opacity=".8"'),
    ),

  // The flap is painted over the body, and the straps over both, since they run from 186 to 272
  // across the flap's lower edge at 226. The buckles are outlines without a fill, so that the
  // straps show through them.
  rucksack: (pen) =>
    pen.onFloor(200, 220) +
    pen.cloth(
      'M112 168 Q112 128 200 128 Q288 128 288 168 L300 322 Q298 340 276 340 H124 Q102 340 100 322 Z',
      ['M130 250 Q150 262 140 330', 'M270 250 Q250 262 262 330'],
    ) +
    pen.path(
      'M100 128 Q110 84 200 84 Q290 84 300 128 L296 214 Q294 226 280 226 H120 Q106 226 104 214 Z',
      pen.aslant(pen.tone(0.2), pen.tone(-0.12)),
    ) +
    stitched(pen, 'M112 210 Q112 218 122 218 H278 Q288 218 288 210') +
    [146, 242]
      .map(
        (x) =>
          pen.box(x, 186, 14, 86, 4, '#8a5d3f') +
          pen.box(x - 4, 236, 22, 18, 3, 'none', `stroke="${GOLD}" stroke-width="4"`),
      )
      .join('') +
    pen.box(176, 104, 48, 26, 4, '#8a5d3f') +
    pen.line('M176 84 Q176 60 200 60 Q224 60 224 84', pen.tone(-0.3), 8),

  // Two pieces of leather overlap: the body from 200 to 340 and, over it, the flap from 186 to
  // 292. The rings come last, around the ends of the strap at 210.
  saddle: (pen) =>
    pen.onFloor(200, 230) +
    pen.line('M98 210 Q104 52 200 52 Q296 52 302 210', pen.tone(-0.2), 9) +
    pen.line('M98 210 Q104 52 200 52 Q296 52 302 210', pen.tone(0.3), 2) +
    leatherBag(pen, 'M88 200 H312 Q330 338 262 340 H138 Q70 338 88 200 Z') +
    leatherBag(pen, 'M84 186 H316 Q328 286 236 292 H164 Q72 286 84 186 Z') +
    stitched(pen, 'M94 194 Q88 276 168 282 H232 Q312 276 306 194') +
    pen.box(186, 256, 28, 46, 6, pen.tone(-0.12)) +
    pen.oval(200, 290, 7, 7, GOLD) +
    pen.oval(98, 206, 8, 8, 'none', `stroke="${GOLD}" stroke-width="4"`) +
    pen.oval(302, 206, 8, 8, 'none', `stroke="${GOLD}" stroke-width="4"`),

  // The strap's ends at 214 lie below the upper edge of the body, which is drawn later and hides
  // them. The folds fan out downwards, the outermost from 132 to 100 and from 268 to 302, as if
  // the cloth were gathered at the top.
  hobo(pen) {
    const d =
      'M74 226 Q96 196 132 202 Q200 222 268 202 Q304 196 326 226 Q344 338 264 340 H136 Q56 338 74 226 Z'
    return (
      pen.onFloor(200, 250) +
      pen.line('M104 214 Q116 66 200 66 Q284 66 296 214', pen.tone(-0.12), 20) +
      pen.line('M108 214 Q120 72 200 72 Q280 72 292 214', pen.tone(0.4), 4) +
      pen.cloth(d, [
        'M132 204 Q120 270 100 318',
        'M164 212 Q160 280 150 334',
        'M200 216 Q202 280 200 338',
        'M236 212 Q242 280 252 334',
        'M268 204 Q282 270 302 318',
      ]) +
      pen.line('M90 218 Q200 240 310 218', pen.tone(-0.3), 3) +
      pen.oval(200, 228, 9, 9, GOLD)
    )
  },

  quilted(pen) {
    const d = 'M96 186 Q96 172 110 172 H290 Q304 172 304 186 V318 Q304 338 284 338 H116 Q96 338 96 318 Z'
    // Two sets of parallel slanting lines cross into diamonds. They start 34 apart at the height
    // of 160, from -60 to 450 in one set and from 460 to -50 in the other. They must begin well
    // outside the bag, because each moves 190 sideways on its way down. Clipping removes what
    // sticks out.
    const lines = Array.from(
      { length: 16 },
      (_, index) => `M${-60 + index * 34} 160 l190 190 M${460 - index * 34} 160 l-190 190`,
    ).join(' ')
    // Stroked twice to look like links. The pen's round caps turn dashes of 1 at a width of 8 into
    // beads about 9 long, repeated every 11.
    const chain = 'M104 178 Q120 48 200 48 Q280 48 296 178'
    return (
      pen.onFloor(200, 220) +
      pen.line(chain, GOLD, 8, 'stroke-dasharray="1 10"') +
      pen.line(chain, '#b98d45', 3, 'stroke-dasharray="6 5"') +
      leatherBag(pen, d) +
      pen.clip(
        d,
        pen.line(lines, pen.tone(-0.34), 3, 'opacity=".7"') +
          pen.line(lines, pen.tone(0.5), 1.4, 'opacity=".6" transform="translate(0 -3)"'),
      ) +
      pen.line('M96 268 Q200 290 304 268', pen.tone(-0.4), 2.6) +
      pen.oval(200, 276, 17, 13, GOLD) +
      pen.oval(200, 276, 9, 6, pen.tone(-0.2))
    )
  },

  crossbody: (pen) =>
    pen.onFloor(200, 200) +
    pen.line('M118 196 Q40 40 200 42 Q360 40 282 196', pen.tone(-0.3), 10) +
    pen.cloth(
      'M112 186 Q112 170 130 170 H270 Q288 170 288 186 V316 Q288 340 262 340 H138 Q112 340 112 316 Z',
    ) +
    zip(pen, 'M126 194 H274') +
    pen.path(
      'M126 232 H274 V310 Q274 324 258 324 H142 Q126 324 126 310 Z',
      pen.down(pen.tone(0.16), pen.tone(-0.12)),
    ) +
    zip(pen, 'M136 248 H264') +
    pen.box(184, 286, 32, 12, 3, pen.tone(0.6)),

  suitcase,

  // Body and cards tilt together in one group, while the floor shadow stays outside it and remains
  // level. The cards come before the leather front, whose top is at 176, so just 24 and 18 of
  // their height stick out.
  wallet: (pen) =>
    pen.onFloor(200, 240) +
    `<g transform="rotate(-7 200 260)">${pen.box(98, 166, 212, 158, 14, pen.tone(-0.34))}${pen.box(112, 152, 150, 60, 6, '#f3ead8')}${pen.box(120, 158, 150, 60, 6, '#a9cbe0')}${leatherBag(pen, 'M88 190 Q88 176 102 176 H290 Q304 176 304 190 V316 Q304 330 290 330 H102 Q88 330 88 316 Z')}${stitched(pen, 'M98 186 H294 V320 H98 Z')}${pen.path('M304 232 H258 Q244 232 244 253 Q244 274 258 274 H304 Z', pen.tone(-0.12))}${pen.oval(264, 253, 8, 8, GOLD)}</g>`,

  // Four cards fan out by turning -18, -9, 0 and 9 degrees around a point near the bottom of the
  // case. The leather front is painted afterwards and covers them from 226 down.
  cardcase: (pen) =>
    pen.onFloor(200, 220) +
    ['#a9cbe0', '#f2d467', '#f2c0cb', '#fffaf0']
      .map(
        (colour, index) =>
          `<g transform="rotate(${-18 + index * 9} 200 330)">${pen.box(126, 150, 148, 100, 9, colour)}${pen.box(126, 172, 148, 12, 0, '#2a2245', 'opacity=".16"')}</g>`,
      )
      .join('') +
    leatherBag(pen, 'M104 226 H296 V324 Q296 338 282 338 H118 Q104 338 104 324 Z') +
    stitched(pen, 'M112 234 V328 H288 V234') +
    pen.line('M104 226 H296', pen.tone(0.4), 3) +
    pen.path('M180 226 Q200 252 220 226 Z', pen.tone(-0.4)),

  // The call reaches the helper above, not this property, because a property name is not a
  // variable in scope. The pen's ink turns light on dark bags and dark on light ones, which keeps
  // the words legible.
  tote: (pen) =>
    tote(
      pen,
      pen.text(200, 256, 30, '半 亩', pen.ink, 'font-weight="700"') +
        pen.text(200, 282, 11, 'HALF ACRE STUDIO', pen.ink, 'letter-spacing="2"'),
    ),
  arttote: (pen) => tote(pen, cat(pen)),

  // The lighter top repeats the upper part of the body's outline, so the two must change together.
  // The zip covers the seam between them at 172.
  lunchbag: (pen) =>
    pen.onFloor(200, 220) +
    pen.line('M160 150 Q160 96 200 96 Q240 96 240 150', pen.tone(-0.32), 10) +
    pen.cloth('M104 172 L124 144 H276 L296 172 L300 340 H100 Z') +
    pen.path('M104 172 L124 144 H276 L296 172 Z', pen.tone(0.24)) +
    zip(pen, 'M108 172 H292') +
    pen.box(150, 232, 100, 56, 10, pen.tone(0.3)) +
    pen.line('M176 262 Q200 282 224 262', pen.tone(-0.3), 5) +
    pen.oval(182, 250, 4, 4, pen.tone(-0.4)) +
    pen.oval(218, 250, 4, 4, pen.tone(-0.4)),
}
