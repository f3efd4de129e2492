/*
 * Builds the shoe pictures as SVG strings. An entry draws one shoe, sole or heel first and then
 * the upper and its details, because later markup covers earlier markup. The finished string goes
 * to pair, which places it twice: shrunk and shifted behind, then at full size. A shoe therefore
 * has to be complete before it reaches pair, and a change to it shows in both copies. runner and
 * low supply whole shoes that several entries reuse, while leather shades whatever outline it is
 * given.
 */
import type { Drawing } from '../Drawing'
import type { Pen } from '../Pen'

/** A second shoe stands behind the first, a little smaller and in its shade. */
const pair = (pen: Pen, shoe: string) =>
  pen.onFloor(206, 250, 333) +
  `<g transform="translate(58 -34) scale(.88)" opacity=".96">${pen.onFloor(200, 220, 333)}${shoe}</g>` +
  shoe

/**
 * A point is an eyelet, and its lace runs 26 right and 12 up from there, so 168,232 ends at
 * 194,220. The circle comes second to cover the start of the lace.
 */
const laces = (points: [number, number][], colour = '#fffaf0') =>
  points
    .map(
      ([x, y]) =>
        `<path d="M${x} ${y} l26 -12" stroke="${colour}" stroke-width="5.5" stroke-linecap="round"/><circle cx="${x}" cy="${y}" r="2.6" fill="#5a5568"/>`,
    )
    .join('')

const SOLE = '#f7f2e8'

/**
 * sole only tints the lower end of the sole's gradient and its dashed tread line; the upper always
 * follows the pen. That is how hiker gets a dark sole from the same shape.
 */
function runner(pen: Pen, sole = SOLE) {
  const body =
    'M62 252 Q60 208 78 196 Q96 214 128 208 Q150 198 170 214 Q206 250 270 262 Q322 268 332 296 L330 308 L64 308 Z'
  // The heel and toe panels repeat corner points of body, such as 62,252 and 330,308. If the
  // outline moves, they have to move with it or the cloth shows at the edge.
  return (
    pen.path(
      'M56 300 Q60 292 78 292 L330 296 Q346 300 344 316 Q340 338 318 340 L82 340 Q56 338 56 300 Z',
      pen.down('#ffffff', pen.tone(-0.12, sole)),
    ) +
    pen.line('M60 316 Q150 326 226 314 T342 316', pen.colour, 5) +
    pen.line('M70 334 H320', pen.tone(-0.45, sole), 4, 'stroke-dasharray="14 7"') +
    pen.cloth(body, ['M120 214 Q126 260 118 300']) +
    pen.path('M62 252 Q60 208 78 196 Q92 210 104 210 Q96 250 104 306 L64 308 Z', pen.tone(-0.22)) +
    pen.path('M244 260 Q322 264 332 296 L330 308 L232 308 Q262 296 244 260 Z', pen.tone(0.2)) +
    pen.path('M108 296 Q150 236 214 282 Q168 262 140 300 Z', '#fffaf0') +
    pen.path('M128 208 Q150 198 170 214 L182 226 Q156 224 140 216 Z', pen.tone(-0.35)) +
    laces([
      [168, 232],
      [186, 244],
      [206, 254],
      [226, 262],
    ])
  )
}

const canvasBody = 'M70 306 L74 246 Q74 226 92 222 Q130 228 156 216 Q196 250 258 262 Q318 272 322 306 Z'

/**
 * The defaults are worked out per call, so heel can use the pen's colour, and the empty object
 * lets low be called with a pen alone. The lace colour depends on an exact match with the default
 * upper, so that value has to stay the same in both places: cream canvas gets the darker laces.
 */
const low = (pen: Pen, { heel = pen.colour, upper = '#faf6ee', tongue = true } = {}) =>
  pen.path(
    'M62 298 H330 Q340 300 338 316 Q336 332 320 332 H78 Q60 332 62 298 Z',
    pen.down('#ffffff', '#ddd5c8'),
  ) +
  pen.line('M66 320 H336', pen.tone(-0.2, '#ddd5c8'), 1.6) +
  pen.cloth(canvasBody, ['M150 230 Q150 270 130 304'], upper) +
  pen.path('M70 306 L74 246 Q74 226 92 222 L108 224 Q100 262 106 306 Z', heel) +
  (tongue
    ? pen.path('M140 222 L160 204 L182 226 L166 240 Z', pen.tone(0.2, upper)) +
      laces(
        [
          [164, 238],
          [184, 250],
          [206, 259],
        ],
        upper === '#faf6ee' ? '#e4ddd0' : '#fffaf0',
      )
    : '') +
  pen.line('M244 262 Q236 290 246 306', pen.tone(-0.25, upper), 1.6)

/**
 * The blurs have fixed positions and are clipped to d, so they cannot spill over the edge, and an
 * outline shows only those parts that cross it. more is added after the clip, which keeps it on
 * top and lets it reach beyond the outline.
 */
function leather(pen: Pen, d: string, more: string) {
  return (
    pen.path(d, pen.aslant(pen.tone(0.22), pen.tone(-0.26))) +
    pen.clip(
      d,
      pen.blur(258, 268, 62, 16, '#ffffff', 0.75) +
        pen.blur(110, 240, 26, 34, '#ffffff', 0.35) +
        pen.blur(200, 312, 170, 18),
    ) +
    more
  )
}

const loaferBody =
  'M66 300 Q62 250 78 236 Q112 250 152 238 Q176 244 214 254 Q300 254 330 288 Q338 302 326 308 L70 308 Z'
const loafer = (pen: Pen) =>
  pen.path('M64 302 H330 Q336 312 326 318 H116 V332 H66 Z', pen.tone(-0.5)) +
  leather(
    pen,
    loaferBody,
    pen.path('M78 236 Q112 250 152 238 L160 244 Q120 264 80 250 Z', pen.tone(-0.5)) +
      pen.line('M158 246 Q190 292 326 296', pen.tone(-0.36), 2, 'stroke-dasharray="5 3"') +
      pen.path('M178 248 L214 256 Q206 280 196 290 L160 280 Q172 266 178 248 Z', pen.tone(-0.1)) +
      pen.line('M178 266 L198 272', '#e2b968', 5),
  )

const boot = (pen: Pen, drawn: string) => pair(pen, drawn)
/**
 * Shared by chelsea and laceboot. Its front edge is repeated in the lace panel of laceboot, so the
 * two belong together.
 */
const bootBody = 'M92 84 L186 84 Q190 180 196 214 Q230 246 290 254 Q326 264 326 306 L94 306 Q84 180 92 84 Z'

const heelBody =
  'M70 196 Q74 178 92 182 Q104 214 146 240 Q214 276 288 292 Q336 300 344 316 Q332 322 300 320 Q214 316 170 288 Q124 262 104 252 Q74 232 70 196 Z'

export const shoes: Record<string, Drawing> = {
  runner: (pen) => pair(pen, runner(pen)),
  // The extra sole goes under the complete runner and ends at y 344 instead of 340, so it shows as
  // a thicker rim around it.
  chunky: (pen) =>
    pair(
      pen,
      pen.path(
        'M50 296 Q150 280 340 294 Q356 304 350 322 Q344 344 316 344 L84 344 Q50 344 50 296 Z',
        pen.down('#ffffff', '#cfc6d0'),
      ) + runner(pen),
    ),
  hiker: (pen) => pair(pen, runner(pen, '#4c4a50')),
  sneaker: (pen) => pair(pen, low(pen)),
  // Without the tongue, low also leaves out the laces. The two dark patches are added after it
  // because they lie on the canvas.
  slipon: (pen) =>
    pair(
      pen,
      low(pen, { upper: pen.colour, heel: pen.tone(-0.14), tongue: false }) +
        pen.path('M92 222 Q130 230 156 216 L172 230 Q136 248 92 238 Z', pen.tone(-0.42)) +
        pen.path('M170 230 L196 246 Q180 262 158 258 Z', pen.tone(-0.25)),
    ),
  loafer: (pen) => pair(pen, loafer(pen)),

  hightop(pen) {
    const d = 'M88 306 L84 150 Q130 164 172 148 L186 214 Q230 250 282 262 Q322 272 322 306 Z'
    return pair(
      pen,
      pen.path('M74 298 H332 Q340 314 334 334 H80 Q70 322 74 298 Z', pen.down('#ffffff', '#ddd5c8')) +
        pen.line('M76 322 H334', pen.tone(-0.1), 3) +
        pen.cloth(d, ['M92 230 Q130 240 180 226']) +
        pen.path('M276 262 Q322 270 324 306 L262 306 Q286 292 276 262 Z', pen.down('#ffffff', '#e4ddd0')) +
        pen.path('M148 156 L172 148 L186 214 L200 226 L186 240 L162 212 Z', pen.tone(0.24)) +
        laces([
          [150, 172],
          [153, 190],
          [158, 208],
          [172, 226],
          [194, 240],
          [216, 251],
        ]) +
        pen.oval(120, 200, 17, 17, '#fffaf0') +
        pen.oval(120, 200, 12, 12, 'none', `stroke="${pen.tone(-0.1)}" stroke-width="2"`),
    )
  },

  // The thin heel is painted first so that the leather covers its upper end.
  heel: (pen) =>
    pair(
      pen,
      pen.path('M72 214 Q86 230 100 246 Q92 290 96 338 L84 338 Q80 270 72 214 Z', pen.tone(-0.3)) +
        leather(
          pen,
          heelBody,
          pen.path(
            'M92 182 Q104 214 146 240 Q176 258 206 266 Q170 232 148 222 Q112 204 92 182 Z',
            pen.tone(-0.42),
          ),
        ),
    ),

  maryjane: (pen) =>
    pair(
      pen,
      pen.path('M70 262 L132 276 L124 338 L82 338 Z', pen.round(pen.tone(-0.3))) +
        leather(
          pen,
          'M68 232 Q72 214 90 220 Q130 252 196 262 Q290 266 334 306 Q338 320 322 320 L200 318 Q120 300 84 276 Q66 258 68 232 Z',
          pen.path(
            'M90 220 Q130 252 196 262 Q240 264 262 272 Q200 290 150 272 Q104 250 90 220 Z',
            pen.tone(-0.46),
          ) +
            pen.line('M116 274 Q156 224 192 286', pen.colour, 9) +
            pen.oval(188, 276, 6, 6, '#e9c979'),
        ),
    ),

  // The pull loop rises to y 60, above the boot's top at 84. It can do so only because it is
  // passed as more and is not clipped.
  chelsea: (pen) =>
    boot(
      pen,
      pen.path('M90 300 H330 V318 H150 V336 H92 Z', pen.tone(-0.55)) +
        leather(
          pen,
          bootBody,
          pen.path('M128 100 L160 100 L156 206 L134 206 Z', pen.tone(-0.46)) +
            pen.line('M134 104 V202 M140 104 V204 M146 104 V204 M152 104 V202', pen.tone(-0.2), 1.4) +
            pen.line('M96 88 Q90 60 104 60', pen.tone(-0.2), 7),
        ),
    ),

  laceboot: (pen) =>
    boot(
      pen,
      pen.path('M86 298 H334 V322 H150 V338 H88 Z', '#3a3738') +
        pen.line('M90 306 H330', '#e2b347', 3, 'stroke-dasharray="7 4"') +
        leather(
          pen,
          bootBody,
          pen.path('M150 84 L186 84 Q190 180 196 214 L214 230 L190 240 Q158 180 150 84 Z', pen.tone(-0.3)) +
            laces(
              [
                [150, 108],
                [152, 130],
                [156, 152],
                [161, 174],
                [168, 196],
                [180, 218],
                [200, 236],
              ],
              '#2f2c30',
            ) +
            pen.line('M262 256 Q250 284 264 304', pen.tone(-0.3), 2),
        ),
    ),

  // This boot has its own outline and uses cloth instead of leather. The 11 tufts run from x 98 to
  // 198, the exact width of the cuff, and hide its top edge at y 120. They are 10 apart with a
  // half width of 13, so they overlap, and the parity of index alternates both height and colour.
  snowboot: (pen) =>
    boot(
      pen,
      pen.path('M84 300 H330 Q336 330 322 336 H92 Q80 330 84 300 Z', pen.down('#e8dfd2', '#b9ab9c')) +
        pen.cloth(
          'M98 120 L198 120 Q196 190 204 222 Q262 232 300 254 Q330 276 328 306 L86 306 Q92 200 98 120 Z',
          ['M104 220 Q150 236 200 222'],
        ) +
        Array.from({ length: 11 }, (_, index) =>
          pen.oval(98 + index * 10, 112 + (index % 2) * 5, 13, 15, index % 2 ? '#fffaf0' : '#f1e8da'),
        ).join('') +
        pen.line('M150 150 L150 296', pen.tone(-0.2), 2, 'stroke-dasharray="6 4"'),
    ),

  // The strap's outline appears twice, once filled and once as the clip for its highlight. Both
  // strings have to stay identical, or the highlight is cut along the wrong edge.
  slide: (pen) =>
    pair(
      pen,
      pen.path(
        'M62 288 Q130 276 210 292 Q290 282 338 296 Q348 330 320 336 L84 336 Q54 330 62 288 Z',
        pen.down(pen.tone(0.3), pen.tone(-0.14)),
      ) +
        pen.line('M64 314 Q200 328 340 314', pen.tone(-0.16), 2) +
        pen.path(
          'M158 296 Q176 228 246 236 Q310 246 330 300 Q300 316 250 306 Q200 312 158 296 Z',
          pen.aslant(pen.tone(0.3), pen.tone(-0.12)),
        ) +
        pen.clip(
          'M158 296 Q176 228 246 236 Q310 246 330 300 Q300 316 250 306 Q200 312 158 296 Z',
          pen.blur(226, 250, 50, 14, '#ffffff', 0.8),
        ),
    ),

  // The cork tones are fixed, so only the straps follow the pen. The second strap overlaps the
  // first from x 206, and the buckle comes last to lie on both. An empty more adds no details.
  corkslide: (pen) =>
    pair(
      pen,
      pen.path(
        'M62 292 Q150 278 338 296 Q346 328 322 336 L84 336 Q56 330 62 292 Z',
        pen.down('#d9ae7c', '#a87a4c'),
      ) +
        pen.line('M70 312 H330 M76 324 H326', '#8f6238', 3, 'stroke-dasharray="2 9" opacity=".6"') +
        pen.path('M62 292 Q150 278 338 296 L336 302 Q150 292 62 300 Z', '#f0dfc8') +
        leather(pen, 'M150 298 Q182 232 236 240 L258 250 Q220 262 206 300 Z', '') +
        leather(pen, 'M206 246 Q262 226 304 262 Q326 284 328 300 L276 302 Q262 262 206 262 Z', '') +
        pen.oval(214, 262, 5, 5, '#e9c979'),
    ),
}
