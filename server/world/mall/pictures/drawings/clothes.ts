/*
 * Turns garments into strings of SVG markup: an entry of the exported record takes a Pen, asks it
 * for shapes and shades, and joins the pieces with +. The order of joining is the order of
 * painting, so a later piece covers an earlier one and terms cannot be swapped freely. Most tops
 * and both dresses pass through one helper that puts shadow and hanger underneath; legwear and the
 * skirt lay their own shadow and have no hanger. Outlines and creases are shared constants in one
 * coordinate space centred on x = 200, so moving a point in one of them moves collars, hems and
 * pockets out of place in several garments.
 */
import type { Drawing } from '../Drawing'
import type { Pen } from '../Pen'

/**
 * Painted before the garment, so the shoulders cover the ends of the bar. Its curve peaks at y =
 * 82 over x = 200, above the neckline's lowest point of about 105, which is why the middle stays
 * in view through the collar. The thin third stroke is the light along the top of the bar.
 */
const hanger = (pen: Pen) =>
  pen.line('M200 74 C200 60 214 58 214 46 C214 34 196 32 194 44', '#b9bcc4', 5) +
  pen.line('M118 106 Q200 58 282 106', '#c89b6c', 11) +
  pen.line('M120 103 Q200 56 280 103', '#e6c297', 3)

/** Something that hangs: its shadow on the wall, the hanger, the thing. */
const hung = (pen: Pen, d: string, drawn: string) => pen.onWall(d) + hanger(pen) + drawn

/**
 * A closed outline, mirrored about x = 200: a point at x has its twin at 400 - x, as 342 and 58 at
 * the sleeves. The opening curve is the same as the default collar curve of neck, so change both
 * together.
 */
const TEE =
  'M158 88 Q200 122 242 88 L296 106 L342 180 L300 206 L284 180 L288 336 Q200 348 112 336 L116 180 L100 206 L58 180 L104 106 Z'
/**
 * The body keeps the hem of TEE and nearly its sides; only shoulders and sleeves differ much. Its
 * neckline dips to 103 where the default collar dips to 105, a gap that the collar's 9 wide stroke
 * hides.
 */
const LONG =
  'M158 88 Q200 118 242 88 L292 104 Q312 112 318 140 L344 306 L306 314 L284 190 L288 336 Q200 348 112 336 L116 190 L94 314 L56 306 L82 140 Q88 112 108 104 Z'
/**
 * Open curves, not closed shapes. They suit both TEE and LONG because the two bodies agree between
 * the armpits and the hem; an outline with another body needs creases of its own, as the trench
 * has.
 */
const TEE_FOLDS = [
  'M120 200 Q150 214 186 206',
  'M284 214 Q250 240 214 236',
  'M130 300 Q170 270 190 286',
  'M116 182 Q124 160 118 140',
  'M284 182 Q276 160 282 140',
]

/**
 * Closes the neckline with a shallower curve back to its start, which leaves a dark sliver for the
 * inside of the back. The return curve is fixed, so another d must also run from 158 88 to 242 88.
 * The two strokes then follow d, the narrow light one on top of the wide band.
 */
const neck = (pen: Pen, d = 'M158 88 Q200 122 242 88') =>
  pen.path(`${d} Q200 104 158 88 Z`, pen.tone(-0.35)) +
  pen.line(d, pen.tone(-0.14), 9) +
  pen.line(d, pen.tone(0.2), 2)

/**
 * Follows the lower edge ten units above it: 326 against 336 at the sides, 332 against 342 in the
 * middle.
 */
const hem = (pen: Pen) => pen.line('M114 326 Q200 338 286 326', pen.tone(-0.25), 1.6, 'opacity=".6"')

/**
 * Sets one button at the same x for each y. The shade comes first and is slightly larger and
 * shifted right and down, so only its rim shows. An empty list draws nothing.
 */
function buttons(pen: Pen, x: number, ys: number[], colour = '#fffaf0') {
  return ys
    .map(
      (y) =>
        pen.oval(x + 1, y + 1.5, 5, 5, pen.tone(-0.4), 'opacity=".4"') + pen.oval(x, y, 4.6, 4.6, colour),
    )
    .join('')
}

const DRESS =
  'M150 92 L168 92 L172 124 L228 124 L232 92 L250 92 L256 140 Q262 172 246 196 Q292 272 306 340 Q200 362 94 340 Q108 272 154 196 Q138 172 144 140 Z'
const DRESS_FOLDS = [
  'M170 204 Q156 280 140 346',
  'M200 206 L200 350',
  'M230 204 Q246 280 262 346',
  'M186 206 Q178 290 170 350',
]
/**
 * The waist is at y = 66, the legs part at 166 and end at 348. The cuffs in trousers are placed by
 * the leg ends: 108 to 184 covers the left leg's 110 to 182 with two units to spare on each side.
 */
const PANTS = 'M132 66 L268 66 L284 200 L290 348 L218 348 L202 166 L198 166 L182 348 L110 348 L116 200 Z'

/**
 * Uses the index instead of chance, so the same pen gives the same pattern each time. Centres stay
 * within x 90 to 312 and y 126 to 349.6; index 1 lands at about 227, 131 and index 2 at about 142,
 * 136. Nothing here checks a blossom against the dress outline.
 */
const flowers = (pen: Pen) =>
  Array.from({ length: 44 }, (_, index) => {
    // The golden ratio strews them evenly.
    const x = 90 + ((index * 0.618) % 1) * 222
    const y = 126 + index * 5.2
    // One petal is drawn above the centre and turned about it in steps of 72 degrees, which closes
    // the circle with five.
    const petals = [0, 72, 144, 216, 288].map(
      (turn) =>
        `<ellipse cx="${x}" cy="${y - 4.6}" rx="2.9" ry="4.4" transform="rotate(${turn} ${x} ${y})"/>`,
    )
    // Index 0, 3, 6 and so on take a shade from the pen, the two between them are cream. The
    // yellow heart comes after the petals so that it covers where they meet.
    return `<g fill="${index % 3 ? '#fffaf0' : pen.tone(-0.28)}">${petals.join('')}</g>${pen.oval(x, y, 2, 2, '#f0c05e')}`
  }).join('')

/**
 * Fifteen curves 17 apart, their ends running from y = 114 to 352. They reach from x = 40 to 360,
 * wider than the sleeves of LONG at 56 to 344, so the sleeves are striped too.
 */
const stripes = (pen: Pen, colour: string) =>
  Array.from({ length: 15 }, (_, index) =>
    pen.line(`M40 ${114 + index * 17} Q200 ${126 + index * 17} 360 ${114 + index * 17}`, colour, 6.5),
  ).join('')

/**
 * The stitches colour is also the switch: passing one adds belt loops, dashed seams and the
 * button. The fallback after cuffs matters because cuffs is a boolean, and a bare false joined
 * with + would put the word "false" into the markup. The trailing {} default lets callers leave
 * the options out.
 */
function trousers(pen: Pen, { stitches = '', cuffs = false } = {}) {
  return (
    pen.onWall(PANTS) +
    pen.cloth(PANTS, [
      'M200 168 Q170 178 140 170',
      'M202 168 Q232 180 262 172',
      'M150 200 L146 344',
      'M252 200 L256 344',
      'M122 250 Q146 262 170 250',
      'M232 262 Q258 272 284 262',
    ]) +
    pen.box(130, 62, 140, 20, 5, pen.tone(-0.1)) +
    pen.line('M200 82 L200 160', pen.tone(-0.3), 2) +
    pen.line('M140 84 Q142 116 122 122', pen.tone(-0.28), 2) +
    pen.line('M260 84 Q258 116 278 122', pen.tone(-0.28), 2) +
    (stitches &&
      [146, 200, 254].map((x) => pen.box(x - 3, 60, 6, 24, 2, pen.tone(-0.22))).join('') +
        pen.line(
          'M206 82 Q216 130 202 160 M143 86 Q146 112 124 118 M257 86 Q254 112 276 118',
          stitches,
          1.4,
          'stroke-dasharray="4 3"',
        ) +
        pen.oval(200, 72, 5, 5, '#c98f4a')) +
    ((cuffs &&
      pen.box(108, 328, 76, 22, 8, pen.tone(-0.14)) +
        pen.box(216, 328, 76, 22, 8, pen.tone(-0.14)) +
        pen.line('M194 84 L190 128 M206 84 L212 122', '#fffaf0', 3.4)) ||
      '')
  )
}

/**
 * Its top is at y = 38 and the dark opening that hoodie paints over it starts at 56, which leaves
 * a rim of 18 units at the crown.
 */
const hood = 'M150 96 Q140 40 200 38 Q260 40 250 96 Q226 122 200 124 Q174 122 150 96 Z'

/**
 * Any string is accepted as a key, so the compiler does not catch a misspelt entry name; looking
 * up a name that is absent gives undefined at run time.
 */
export const clothes: Record<string, Drawing> = {
  // The last stroke hems the sleeves. It runs parallel to their open ends, four units further in,
  // as 104 202 beside the corner at 100 206.
  tee: (pen) =>
    hung(
      pen,
      TEE,
      pen.cloth(TEE, TEE_FOLDS) +
        neck(pen) +
        hem(pen) +
        pen.line('M104 202 L62 176 M296 202 L338 176', pen.tone(-0.25), 1.6, 'opacity=".6"'),
    ),

  // Here the garment's colour goes to the stripes, while the cloth itself is a fixed cream.
  stripedTee: (pen) =>
    hung(pen, LONG, pen.cloth(LONG, TEE_FOLDS, '#f6f0e4', stripes(pen, pen.colour)) + neck(pen)),

  // The button column sits in the middle of the 190 to 210 placket, and both collar wings meet at
  // 200 112. The pocket box is drawn twice, first filled and then as a bare outline, so that its
  // border lies over the ends of the flap line.
  shirt: (pen) =>
    hung(
      pen,
      LONG,
      pen.cloth(LONG, TEE_FOLDS) +
        pen.path('M192 112 L208 112 L210 342 L190 342 Z', pen.tone(0.12)) +
        pen.line('M190 112 L190 342 M210 112 L210 342', pen.tone(-0.2), 1.2) +
        pen.path('M156 84 L200 112 L176 142 L144 100 Z', pen.tone(0.22)) +
        pen.path('M244 84 L200 112 L224 142 L256 100 Z', pen.tone(0.1)) +
        pen.line(
          'M156 84 L200 112 L176 142 L144 100 M244 84 L200 112 L224 142 L256 100',
          pen.tone(-0.22),
          1.6,
        ) +
        buttons(pen, 200, [138, 176, 214, 252, 290, 326]) +
        pen.box(226, 172, 40, 44, 4, pen.tone(0.08)) +
        pen.line('M226 182 L266 182', pen.tone(-0.2), 1.4) +
        pen.box(226, 172, 40, 44, 4, 'none', `stroke="${pen.tone(-0.2)}" stroke-width="1.2"`),
    ),

  // Lays shadow and hanger itself, in the same order as hung. The hood must follow the body, and
  // the dark opening must follow the hood, or the face of the hood would be filled in. The cords
  // end at different heights, and each metal tip sits two units below its own cord.
  hoodie: (pen) =>
    pen.onWall(LONG) +
    hanger(pen) +
    pen.cloth(LONG, TEE_FOLDS) +
    pen.path(hood, pen.aslant(pen.tone(0.14), pen.tone(-0.14))) +
    pen.path('M166 92 Q160 58 200 56 Q240 58 234 92 Q200 112 166 92 Z', pen.tone(-0.38)) +
    pen.line('M166 92 Q200 112 234 92', pen.tone(0.16), 3) +
    pen.line('M184 112 L180 174 M216 112 L222 166', '#fffaf0', 4.4) +
    pen.oval(180, 176, 3.4, 5, '#c9ccd2') +
    pen.oval(222, 168, 3.4, 5, '#c9ccd2') +
    pen.path('M146 242 L254 242 L274 310 L126 310 Z', pen.tone(-0.05)) +
    pen.line('M146 242 L126 310 M254 242 L274 310 M146 242 L254 242', pen.tone(-0.28), 2) +
    pen.path('M112 318 Q200 330 288 318 L288 338 Q200 350 112 338 Z', pen.tone(-0.14)),

  // The front band is a 20 wide stroke with a thin dark one on it for the slit. The lowest button
  // ends at about y = 323, just above the hem band, which begins at 324 in the middle and is
  // painted later.
  cardigan: (pen) =>
    hung(
      pen,
      LONG,
      pen.cloth(LONG, TEE_FOLDS) +
        pen.path('M160 90 Q200 150 240 90 Q200 110 160 90 Z', pen.tone(-0.4)) +
        pen.line('M160 90 Q194 140 200 152 Q206 140 240 90', pen.tone(-0.12), 13) +
        pen.line('M200 152 L200 340', pen.tone(-0.12), 20) +
        pen.line('M200 152 L200 340', pen.tone(-0.32), 1.4) +
        buttons(pen, 200, [166, 204, 242, 280, 318], '#b98b5e') +
        pen.path('M112 318 Q200 330 288 318 L288 338 Q200 350 112 338 Z', pen.tone(-0.14)) +
        pen.box(130, 244, 46, 50, 6, pen.tone(-0.06)) +
        pen.box(224, 244, 46, 50, 6, pen.tone(-0.06)) +
        pen.line('M130 252 H176 M224 252 H270', pen.tone(-0.24), 4),
    ),

  // Three cables at x = 148, 200 and 252 are clipped to the outline, then the ribbed hem goes over
  // their lower ends.
  sweater: (pen) =>
    hung(
      pen,
      LONG,
      pen.cloth(LONG, TEE_FOLDS) +
        pen.clip(
          LONG,
          [148, 200, 252]
            .map((x) =>
              Array.from({ length: 9 }, (_, row) => {
                // Nine twists of 24 units; the last runs from 320 to 344, past the hem, and is cut
                // by the clip.
                const y = 128 + row * 24
                // Both strands are drawn dark and cross in the middle, then only the first is
                // repeated in a light tone, so it seems to pass over the other. Each strand ends
                // where the opposite one of the next row begins, which keeps the cable unbroken.
                return (
                  pen.line(
                    `M${x - 9} ${y} C${x - 9} ${y + 12} ${x + 9} ${y + 12} ${x + 9} ${y + 24} M${x + 9} ${y} C${x + 9} ${y + 12} ${x - 9} ${y + 12} ${x - 9} ${y + 24}`,
                    pen.tone(-0.22),
                    5,
                    'opacity=".55"',
                  ) +
                  pen.line(
                    `M${x - 9} ${y} C${x - 9} ${y + 12} ${x + 9} ${y + 12} ${x + 9} ${y + 24}`,
                    pen.tone(0.42),
                    2.4,
                    'opacity=".8" transform="translate(-2 -1)"',
                  )
                )
              }).join(''),
            )
            .join(''),
        ) +
        neck(pen) +
        pen.path('M112 316 Q200 328 288 316 L288 338 Q200 350 112 338 Z', pen.tone(-0.12)) +
        pen.line(
          'M122 320 V338 M140 323 V342 M158 325 V344 M176 326 V345 M200 327 V346 M224 326 V345 M242 325 V344 M260 323 V342 M278 320 V338',
          pen.tone(-0.28),
          1.6,
        ),
    ),

  // Waist and neck lines come after the cloth, so they stay visible over the blossoms.
  floralDress: (pen) =>
    hung(
      pen,
      DRESS,
      pen.cloth(DRESS, DRESS_FOLDS, pen.colour, flowers(pen)) +
        pen.line('M152 196 Q200 208 248 196', pen.tone(-0.24), 4) +
        pen.line('M172 124 L228 124', pen.tone(0.3), 3),
    ),

  dress: (pen) =>
    hung(
      pen,
      DRESS,
      pen.cloth(DRESS, DRESS_FOLDS) +
        pen.line('M152 196 Q200 208 248 196', pen.tone(-0.24), 4) +
        buttons(pen, 200, [144, 164, 184], '#c89b6c') +
        pen.line('M110 300 Q200 324 290 300', pen.tone(-0.2), 1.6),
    ),

  // The white pleat lights are clipped to the outline. The waistband comes last, spans y 82 to 100
  // and hides the raw top edge at 92.
  skirt(pen) {
    const d = 'M138 92 L262 92 Q296 220 318 336 Q200 362 82 336 Q104 220 138 92 Z'
    return (
      pen.onWall(d) +
      pen.cloth(d, [
        'M156 112 Q140 230 116 340',
        'M184 112 Q180 230 168 350',
        'M216 112 Q222 230 234 350',
        'M244 112 Q262 230 286 340',
      ]) +
      pen.clip(
        d,
        pen.path('M168 110 Q160 230 138 346 L160 350 Q176 230 180 110 Z', '#fff', 'opacity=".26"') +
          pen.path('M228 110 Q244 230 262 346 L274 344 Q252 230 236 110 Z', '#fff', 'opacity=".2"'),
      ) +
      pen.box(136, 82, 128, 18, 6, pen.tone(-0.12))
    )
  },

  jeans: (pen) => trousers(pen, { stitches: '#e2b06a' }),
  // The name inside the arrow means the function above, not this key, so the entry does not call
  // itself.
  trousers: (pen) => trousers(pen),
  joggers: (pen) => trousers(pen, { cuffs: true }),

  // The belt passes between the button rows at y = 186 and 262, so it covers none of them though
  // it is painted later. The buckle has no fill and lets the belt show through.
  trench: (pen) =>
    hung(
      pen,
      LONG,
      pen.cloth(
        'M158 88 Q200 112 242 88 L296 106 Q312 116 318 144 L342 300 L306 308 L282 196 L300 352 Q200 364 100 352 L118 196 L94 308 L58 300 L82 144 Q88 116 104 106 Z',
        ['M120 230 L112 350', 'M280 230 L290 350', 'M160 236 L156 354', 'M244 236 L250 354'],
      ) +
        pen.path('M156 86 L200 140 L166 176 L132 104 Z', pen.tone(0.14)) +
        pen.path('M244 86 L200 140 L234 176 L268 104 Z', pen.tone(0.02)) +
        pen.line(
          'M156 86 L200 140 L166 176 L132 104 M244 86 L200 140 L234 176 L268 104',
          pen.tone(-0.28),
          1.6,
        ) +
        pen.line('M200 140 L206 356', pen.tone(-0.3), 1.8) +
        buttons(pen, 176, [186, 262, 304], '#6d4c33') +
        buttons(pen, 230, [186, 262, 304], '#6d4c33') +
        pen.path('M114 214 Q200 226 286 214 L288 236 Q200 248 112 236 Z', pen.tone(-0.14)) +
        pen.box(186, 214, 28, 30, 4, 'none', 'stroke="#6d4c33" stroke-width="5"'),
    ),

  // The zip is one line drawn twice, wide and dark and then narrow and dashed for the teeth. It
  // must follow the stand collar, which it crosses, and precede the hem band, which covers it from
  // about y = 324 down.
  jacket: (pen) =>
    hung(
      pen,
      LONG,
      pen.cloth(LONG, TEE_FOLDS) +
        pen.path('M160 90 L166 66 Q200 78 234 66 L240 90 Q200 116 160 90 Z', pen.tone(-0.08)) +
        pen.line('M166 66 Q200 78 234 66', pen.tone(0.3), 2.4) +
        pen.line('M200 76 L200 342', pen.tone(-0.4), 6) +
        pen.line('M200 76 L200 342', '#d3d8de', 2, 'stroke-dasharray="3 3"') +
        pen.box(196, 96, 8, 18, 3, '#d3d8de') +
        pen.line('M140 226 L152 286 M260 226 L248 286', pen.tone(-0.34), 4) +
        pen.path('M112 318 Q200 330 288 318 L288 338 Q200 350 112 338 Z', pen.tone(-0.18)) +
        pen.box(226, 160, 34, 10, 3, pen.tone(0.4)),
    ),

  // Needs no crease list: the quilting gives the volume. Seams run from x = 40 to 360, beyond the
  // outline's 50 to 350, so the clip is what keeps them off the wall.
  puffer(pen) {
    // Seams are 40 apart and the white glow sits 20 below each, halfway to the next: 140 between
    // 120 and 160. Change the spacing and that offset has to change with it.
    const rows = [120, 160, 200, 240, 280, 320]
    const d =
      'M156 84 Q200 104 244 84 Q300 92 322 138 Q356 210 350 296 Q332 312 304 302 L290 214 Q296 280 290 334 Q200 352 110 334 Q104 280 110 214 L96 302 Q68 312 50 296 Q44 210 78 138 Q100 92 156 84 Z'
    return hung(
      pen,
      d,
      pen.cloth(d) +
        pen.clip(
          d,
          rows
            .map(
              (y) =>
                pen.blur(200, y + 2, 190, 12, '#2a2245', 0.34) +
                pen.line(`M40 ${y} Q200 ${y + 12} 360 ${y}`, pen.tone(-0.3), 2, 'opacity=".6"') +
                pen.blur(150, y + 20, 90, 13, '#ffffff', 0.5),
            )
            .join(''),
        ) +
        pen.path('M156 86 Q152 50 200 50 Q248 50 244 86 Q200 118 156 86 Z', pen.ball()) +
        pen.line('M166 74 Q200 92 234 74', pen.tone(-0.24), 2) +
        pen.line('M200 78 L200 342', pen.tone(-0.42), 6) +
        pen.line('M200 78 L200 342', '#d3d8de', 2, 'stroke-dasharray="3 3"'),
    )
  },
}
