/*
 * Builds the home goods pictures as SVG strings, one function per name in the exported record. A
 * picture is a concatenation in which later parts cover earlier ones, so light and whatever stands
 * behind come first, while highlights, steam and labels follow the body they sit on. Repeated
 * shapes live in helpers that take a position: twig serves both the towels and the vase, and bowl
 * is called three times for one stack. The pen supplies shades of one colour, while wood, paper
 * and cream tones are fixed values. No state is kept between calls.
 */
import type { Drawing } from '../Drawing'
import type { Pen } from '../Pen'

const WOOD = '#d6ac7c'

/**
 * Outlines a w by h box with bulging edges. A quadratic curve passes halfway between its ends and
 * its control point, so the top peaks at y - 4, the bottom sags to y + h + 6 and the sides swell
 * by 4.5. The path has to close on its start, x, y + 8.
 */
const pillowShape = (x: number, y: number, w: number, h: number) =>
  `M${x} ${y + 8} Q${x + w * 0.5} ${y - 16} ${x + w} ${y + 8} Q${x + w + 9} ${y + h * 0.5} ${x + w} ${y + h} Q${x + w * 0.5} ${y + h + 12} ${x} ${y + h} Q${x - 9} ${y + h * 0.5} ${x} ${y + 8} Z`

/** Warm light around a lamp. */
const glow = (pen: Pen, x: number, y: number, size: number) => pen.blur(x, y, size, size, '#ffdf9a', 0.75)

/**
 * x, y is the foot of the stem, and the tips rise about 140 above it. A blossom is one petal,
 * drawn 7 above the blossom's centre and repeated every 72 degrees around it. The small orange
 * oval comes last to cover the point where the five petals meet.
 */
const twig = (pen: Pen, x: number, y: number) =>
  pen.line(
    `M${x} ${y} Q${x - 14} ${y - 70} ${x + 8} ${y - 140} M${x - 6} ${y - 60} Q${x - 40} ${y - 84} ${x - 50} ${y - 116} M${x - 3} ${y - 96} Q${x + 30} ${y - 112} ${x + 46} ${y - 140}`,
    '#8a6a4c',
    4,
  ) +
  [
    [8, -146],
    [-52, -120],
    [48, -144],
    [-28, -92],
    [18, -108],
    [-6, -70],
    [30, -124],
  ]
    .map(
      ([dx, dy]) =>
        [0, 72, 144, 216, 288]
          .map((turn) =>
            pen.oval(
              x + dx!,
              y + dy! - 7,
              5,
              8,
              '#fff4ee',
              `transform="rotate(${turn} ${x + dx!} ${y + dy!})"`,
            ),
          )
          .join('') + pen.oval(x + dx!, y + dy!, 3.6, 3.6, '#f08c6c'),
    )
    .join('')

/**
 * x, y is the centre of the rim and r its half width. The foot lies 0.9 * r lower, so r 70 at y
 * 250 stands on 313. The coloured band uses fixed vertical offsets and keeps its height when r
 * changes. The rim ovals come last because they cover the top edge of the body.
 */
function bowl(pen: Pen, x: number, y: number, r: number) {
  return (
    pen.path(
      `M${x - r} ${y} H${x + r} Q${x + r * 0.86} ${y + r * 0.82} ${x + r * 0.34} ${y + r * 0.9} H${x - r * 0.34} Q${x - r * 0.86} ${y + r * 0.82} ${x - r} ${y} Z`,
      pen.round('#fbf7f0'),
    ) +
    pen.path(
      `M${x - r * 0.96} ${y + 12} Q${x} ${y + 24} ${x + r * 0.96} ${y + 12} L${x + r * 0.9} ${y + 26} Q${x} ${y + 40} ${x - r * 0.9} ${y + 26} Z`,
      pen.colour,
      'opacity=".85"',
    ) +
    pen.oval(x, y, r, r * 0.2, '#fffdf8') +
    pen.oval(x, y + 1, r * 0.88, r * 0.14, '#e6dfd6')
  )
}

export const home: Record<string, Drawing> = {
  // The quilt is painted over the pillows to tuck them in: its top edge is at y 218 in the middle,
  // while the front pillow reaches down to 238. The pale strip repeats the quilt's top edge, so
  // the two paths have to be changed together. The empty lists only fill the second argument so
  // that a colour can follow.
  bedding: (pen) =>
    pen.onFloor(200, 300) +
    pen.box(66, 112, 268, 130, 16, pen.round(WOOD, 0.6)) +
    pen.box(54, 268, 292, 66, 8, pen.tone(-0.14, WOOD)) +
    pen.cloth(pillowShape(84, 166, 104, 58), [], pen.tone(0.4)) +
    pen.cloth(pillowShape(212, 166, 104, 58), [], pen.tone(0.4)) +
    pen.cloth(pillowShape(142, 182, 116, 50)) +
    pen.cloth('M46 230 Q200 206 354 230 L364 322 Q200 344 36 322 Z', [
      'M120 226 Q110 280 96 326',
      'M200 222 Q204 280 196 332',
      'M280 226 Q292 280 306 326',
    ]) +
    pen.path('M46 230 Q200 206 354 230 L357 252 Q200 228 43 252 Z', pen.tone(0.52)),

  pillow: (pen) =>
    pen.onFloor(200, 270) +
    pen.cloth(
      'M70 236 Q78 200 130 198 Q200 226 270 198 Q322 200 330 236 Q340 334 300 338 H100 Q60 334 70 236 Z',
      ['M118 220 Q150 250 200 250 Q250 250 282 220', 'M90 300 Q120 318 160 314', 'M310 300 Q280 318 240 314'],
      '#f4efe6',
    ) +
    pen.line('M74 268 Q200 296 326 268', '#d8cfc0', 2, 'stroke-dasharray="5 4"') +
    pen.box(296, 286, 28, 16, 2, '#8ca7bf') +
    pen.text(310, 298, 9, '一隅', '#fffaf0'),

  // Rows are y and tone, bottom towel first. A towel spans y - 4 to y + 38, so the spacing of 42
  // makes them touch: 258 + 38 and 300 - 4 are both 296. The index shifts the stripes 4 to the
  // right per towel, which keeps the stack from looking ruled.
  towels: (pen) =>
    pen.onFloor(200, 250) +
    [
      [300, 0],
      [258, 0.22],
      [216, 0.44],
    ]
      .map(
        ([y, tone], index) =>
          pen.path(
            `M92 ${y! + 2} Q92 ${y! - 4} 104 ${y! - 4} H296 Q312 ${y! - 4} 312 ${y! + 17} Q312 ${y! + 38} 296 ${y! + 38} H104 Q92 ${y! + 38} 92 ${y! + 34} Z`,
            pen.down(pen.tone(tone! + 0.16), pen.tone(tone! - 0.1)),
          ) +
          pen.line(`M94 ${y! + 17} H300`, pen.tone(tone! - 0.2), 2) +
          pen.line(
            `M${124 + index * 4} ${y! - 2} V${y! + 36} M${134 + index * 4} ${y! - 2} V${y! + 36}`,
            '#fffaf0',
            4,
            'opacity=".7"',
          ),
      )
      .join('') +
    pen.oval(200, 196, 38, 13, pen.ball('#f4efe6')) +
    twig(pen, 196, 194),

  // The pale underside repeats the lower edge of the cap in reverse, so both paths must change
  // together. The last blur falls on the stem and would be hidden if it came before it.
  mushroom: (pen) =>
    glow(pen, 200, 190, 190) +
    pen.onFloor(200, 140) +
    pen.path(
      'M176 210 H224 Q222 290 246 326 Q248 340 232 340 H168 Q152 340 154 326 Q178 290 176 210 Z',
      pen.round('#fdf4e2'),
    ) +
    pen.path('M90 216 Q94 96 200 96 Q306 96 310 216 Q256 238 200 238 Q144 238 90 216 Z', pen.ball()) +
    pen.path('M90 216 Q144 238 200 238 Q256 238 310 216 Q270 224 200 224 Q130 224 90 216 Z', '#fff0c4') +
    [
      [146, 150, 15],
      [208, 128, 18],
      [262, 168, 13],
      [186, 186, 10],
    ]
      .map(([x, y, r]) => pen.oval(x!, y!, r!, r! * 0.8, '#fff6dc', 'opacity=".85"'))
      .join('') +
    pen.blur(200, 246, 90, 34, '#ffe7a8', 0.9),

  // The beam comes first so that lamp and books stand in front of it. Turning the shade by -26
  // degrees about 218,122 brings the left end of its opening to about 168,153, next to the beam's
  // corner at 176,156. Changing the angle means moving the beam as well.
  desklamp: (pen) =>
    pen.path('M176 156 L60 342 H330 L262 128 Z', '#ffe9b0', 'opacity=".34"') +
    pen.onFloor(280, 120) +
    pen.oval(280, 334, 58, 12, pen.round()) +
    pen.line('M282 328 L312 200 L222 108', pen.tone(-0.1), 9) +
    pen.line('M280 328 L310 200 L220 108', pen.tone(0.4), 2.4) +
    pen.oval(312, 200, 10, 10, pen.ball()) +
    `<g transform="rotate(-26 218 122)">${pen.path('M160 128 Q162 92 218 92 Q274 92 276 128 Z', pen.round())}${pen.oval(218, 128, 58, 9, '#fff2c8')}</g>` +
    pen.box(96, 316, 96, 14, 3, '#8ca7bf') +
    pen.box(104, 302, 84, 14, 3, '#f08c6c') +
    pen.box(100, 330, 100, 11, 3, '#f4efe6'),

  // The legs start at y 210, behind the shade that reaches 238, so their upper ends stay hidden.
  // Ribs follow the shade's ellipse: they are 20 apart and 4.6 * 20 = 92 is its half height. The
  // middle rib is 103 to each side and the outermost about 51. A divisor of 4 would shrink the
  // outermost to nothing, and a smaller one would take the root of a negative number.
  paperlamp: (pen) =>
    glow(pen, 200, 150, 200) +
    pen.onFloor(200, 150) +
    [
      [-1, 150],
      [1, 250],
      [0, 204],
    ]
      .map(([lean, x]) => pen.line(`M${200 + lean! * 26} 210 L${x! + lean! * 14} 338`, pen.colour, 8))
      .join('') +
    pen.oval(200, 146, 104, 92, pen.ball('#fff3d6')) +
    Array.from({ length: 9 }, (_, index) =>
      pen.line(
        `M${200 - Math.sqrt(1 - ((index - 4) / 4.6) ** 2) * 103} ${146 + (index - 4) * 20} Q200 ${156 + (index - 4) * 20} ${200 + Math.sqrt(1 - ((index - 4) / 4.6) ** 2) * 103} ${146 + (index - 4) * 20}`,
        '#e0c493',
        1.6,
        'opacity=".7"',
      ),
    ).join('') +
    pen.oval(200, 60, 26, 6, pen.colour),

  // The handle reaches far out: cards cut the sides of a picture.
  pan: (pen) =>
    `<g transform="translate(22 48) scale(.86)">${
      pen.onFloor(176, 270) +
      pen.box(286, 246, 104, 20, 10, pen.round('#5c4334')) +
      pen.box(276, 250, 26, 12, 3, '#c3c7cd') +
      pen.path('M46 240 Q54 330 108 338 H236 Q290 330 298 240 Z', pen.round()) +
      pen.oval(172, 240, 126, 40, pen.tone(0.14)) +
      pen.oval(172, 243, 114, 33, '#4a4a50') +
      pen.blur(132, 236, 60, 14, '#ffffff', 0.3) +
      pen.path(
        'M120 238 Q116 222 148 222 Q168 212 190 224 Q224 224 222 242 Q214 262 172 260 Q128 262 120 238 Z',
        '#fffdf6',
      ) +
      pen.oval(174, 238, 21, 12, pen.ball('#f7b733')) +
      pen.oval(246, 250, 7, 4, '#7ea85a') +
      pen.oval(100, 250, 6, 3.6, '#d2443f')
    }</g>`,

  // The handles are open strokes painted before the body, which covers their round inner ends. The
  // knob reaches y 150 and overlaps the top of the lid at 146, so it appears attached.
  pot: (pen) =>
    pen.onFloor(200, 260) +
    pen.path(
      'M62 220 Q52 220 52 234 Q52 250 74 250 M338 220 Q348 220 348 234 Q348 250 326 250',
      'none',
      `stroke="${pen.tone(-0.16)}" stroke-width="13" stroke-linecap="round"`,
    ) +
    pen.path('M76 204 H324 V290 Q324 340 276 340 H124 Q76 340 76 290 Z', pen.round()) +
    pen.path(
      'M70 200 Q80 146 200 146 Q320 146 330 200 Q330 210 320 210 H80 Q70 210 70 200 Z',
      pen.round(pen.tone(0.06)),
    ) +
    pen.line('M78 212 H322', pen.tone(-0.34), 3) +
    pen.oval(200, 138, 19, 12, pen.round('#e0bd7c')) +
    pen.gleam('M100 196 Q116 164 170 156 Q126 174 118 198 Z', 0.5) +
    pen.line(
      'M160 116 Q148 98 162 80 M200 108 Q188 88 202 66 M240 116 Q228 98 242 80',
      '#ffffff',
      7,
      'opacity=".6"',
    ),

  // The handle precedes the body so that its ends disappear behind it. The specks look random but
  // come from remainders, which keep x within 124 to 263 and y within 250 to 325, below the glaze.
  // Index 3 gives 141 % 140 = 1 and 93 % 76 = 17, hence 125, 267.
  mug: (pen) =>
    pen.onFloor(190, 190) +
    pen.line('M270 214 Q330 210 326 258 Q320 302 262 296', pen.tone(-0.08), 19) +
    pen.line('M270 212 Q324 210 320 256', pen.tone(0.34), 4) +
    pen.path('M104 186 H278 L272 306 Q270 340 236 340 H146 Q112 340 110 306 Z', pen.round()) +
    pen.path('M106 186 H276 L274 226 Q240 240 212 222 Q180 206 156 230 Q130 248 107 226 Z', '#fbf5ea') +
    pen.oval(191, 186, 87, 20, '#fffaf0') +
    pen.oval(191, 187, 76, 14.6, '#7a5038') +
    pen.line(
      'M160 158 Q148 136 162 114 M200 152 Q188 128 202 102 M236 158 Q226 138 238 118',
      '#ffffff',
      7,
      'opacity=".65"',
    ) +
    Array.from({ length: 14 }, (_, index) =>
      pen.oval(
        124 + ((index * 47) % 140),
        250 + ((index * 31) % 76),
        1.8,
        1.8,
        pen.tone(-0.4),
        'opacity=".5"',
      ),
    ).join(''),

  // The third bowl is painted last because it stands on the other two: its foot is at about y 260,
  // just below their rims at 250.
  bowls: (pen) =>
    pen.onFloor(200, 290) +
    pen.oval(200, 330, 156, 17, pen.tone(0.1)) +
    pen.oval(200, 325, 150, 15, '#fffdf8') +
    pen.oval(200, 325, 118, 10, 'none', `stroke="${pen.colour}" stroke-width="2.4"`) +
    bowl(pen, 132, 250, 70) +
    bowl(pen, 268, 250, 70) +
    bowl(pen, 200, 204, 62) +
    pen.line('M300 216 L366 124 M312 220 L376 134', '#8a5d3f', 5),

  thermos: (pen) =>
    pen.onFloor(200, 130) +
    pen.box(142, 128, 116, 212, 24, pen.round()) +
    pen.box(148, 70, 104, 66, 14, pen.round(pen.tone(-0.12))) +
    pen.box(144, 130, 112, 8, 2, pen.round('#d9dce2')) +
    pen.text(200, 236, 20, '灶边', pen.ink, 'letter-spacing="4"') +
    pen.line('M176 70 Q176 46 200 46 Q224 46 224 70', '#6b6e76', 6) +
    pen.gleam('M154 158 Q154 150 164 148 V322 Q154 318 154 308 Z', 0.42),

  basket: (pen) =>
    pen.onFloor(200, 260) +
    pen.cloth(
      'M120 176 Q140 130 184 152 Q220 116 258 150 Q292 140 294 186 Z',
      ['M184 152 Q176 170 182 190'],
      '#f4efe6',
    ) +
    pen.path('M84 186 H316 L294 326 Q292 340 276 340 H124 Q108 340 106 326 Z', pen.round('#cf9f68')) +
    Array.from({ length: 8 }, (_, row) =>
      Array.from({ length: 13 }, (_, column) => {
        // Each row is 2.4 percent narrower than the one above, to follow the taper of the basket.
        // The outermost centres lie 105.6 from the middle in row 0 and about 87.9 in row 7.
        const narrow = 1 - row * 0.024
        // Subtracting 6 puts the middle of the 13 columns on x 200. The parity of row plus column
        // alternates the two colours like a chessboard.
        return pen.oval(
          200 + (column - 6) * 17.6 * narrow,
          204 + row * 17,
          9.4,
          6.4,
          (row + column) % 2 ? '#e3bd8a' : '#b98552',
          'opacity=".9"',
        )
      }).join(''),
    ).join('') +
    pen.box(78, 178, 244, 17, 8.5, pen.round('#b98552')) +
    pen.line('M172 178 Q200 148 228 178', '#8a5d3f', 8),

  // Fronts are 51 high and 59 apart, leaving gaps of 8. A handle 9 high placed at y + 21 sits
  // exactly in the middle of its front.
  drawers: (pen) =>
    pen.onFloor(200, 240) +
    pen.box(92, 148, 216, 192, 12, pen.down(pen.tone(0.26), pen.tone(-0.06))) +
    [160, 219, 278]
      .map(
        (y) =>
          pen.box(104, y, 192, 51, 7, pen.down(pen.tone(0.5), pen.tone(0.14))) +
          pen.box(180, y + 21, 40, 9, 4.5, '#d6ac7c'),
      )
      .join('') +
    pen.path('M130 148 V108 H170 V148 Z', pen.round('#fbf7f0')) +
    pen.line('M140 108 L134 66 M152 108 V58 M162 108 L172 70', '#f08c6c', 6) +
    pen.oval(246, 142, 30, 7, '#7ea85a') +
    pen.path('M222 142 L230 118 H262 L270 142 Z', pen.round('#e9b59d')) +
    [
      [-16, -24],
      [0, -34],
      [16, -24],
    ]
      .map(([dx, dy]) =>
        pen.path(
          `M246 118 Q${246 + dx! * 1.6} ${118 + dy! * 0.5} ${246 + dx!} ${118 + dy!} Q${246 + dx! * 0.2} ${118 + dy! * 0.5} 246 118 Z`,
          '#7ea85a',
        ),
      )
      .join(''),

  // The twig comes first so that its foot shows through the translucent glass. The water repeats
  // the lower points of the vase's outline, so a new outline needs the same change in both paths.
  vase: (pen) =>
    pen.onFloor(200, 150) +
    twig(pen, 200, 212) +
    pen.path(
      'M184 176 H216 Q214 214 246 244 Q280 284 252 326 Q244 340 226 340 H174 Q156 340 148 326 Q120 284 154 244 Q186 214 184 176 Z',
      pen.round(pen.tone(0.2)),
      'opacity=".78"',
    ) +
    pen.path(
      'M141 278 Q200 290 259 278 Q268 304 252 326 Q244 340 226 340 H174 Q156 340 148 326 Q132 304 141 278 Z',
      pen.colour,
      'opacity=".5"',
    ) +
    pen.oval(200, 176, 17, 4.4, pen.tone(0.6)) +
    pen.gleam('M160 254 Q140 286 158 322 Q148 290 168 256 Z', 0.85),

  // The wax is inset by 8 on each side of the glass. The flame reaches down to about y 183 and is
  // painted after the wick, covering its tip at 178.
  candle: (pen) =>
    glow(pen, 200, 120, 150) +
    pen.onFloor(200, 190) +
    pen.path(
      'M114 184 H286 V308 Q286 340 254 340 H146 Q114 340 114 308 Z',
      pen.round(pen.tone(0.36)),
      'opacity=".9"',
    ) +
    pen.path('M122 208 H278 V306 Q278 332 252 332 H148 Q122 332 122 306 Z', '#fff6e2', 'opacity=".85"') +
    pen.oval(200, 184, 86, 17, '#ffffff', 'opacity=".75"') +
    pen.oval(200, 208, 78, 14, '#fff1cc') +
    pen.line('M200 208 V178', '#4b4038', 4) +
    pen.path(
      'M200 126 Q226 158 214 176 Q200 190 186 176 Q176 158 200 126 Z',
      pen.down('#ffe27a', '#f7953c'),
    ) +
    pen.oval(200, 172, 6, 9, '#fff6d8') +
    pen.box(152, 240, 96, 62, 3, '#fffdf8') +
    pen.text(200, 268, 18, '一隅', '#5a4650', 'letter-spacing="4"') +
    pen.box(176, 280, 48, 2, 1, '#5a4650', 'opacity=".5"'),

  // Legs go first so that seat and back hide their tops, and the arms go last because they pass in
  // front of the cushion.
  armchair: (pen) =>
    pen.onFloor(200, 260) +
    pen.line('M112 250 L92 338 M288 250 L308 338 M132 246 L126 322 M268 246 L274 322', WOOD, 11) +
    pen.path(
      'M112 118 Q116 86 200 86 Q284 86 288 118 L278 222 H122 Z',
      pen.aslant(pen.tone(0.14), pen.tone(-0.1)),
    ) +
    pen.line('M158 92 L164 220 M200 88 V220 M242 92 L236 220', pen.tone(-0.2), 2.6, 'opacity=".5"') +
    pen.cloth('M96 226 Q100 204 132 206 H268 Q300 204 304 226 Q308 264 284 266 H116 Q92 264 96 226 Z', [
      'M120 240 Q200 252 280 240',
    ]) +
    pen.line('M104 250 Q70 232 78 182 Q84 166 118 166 M296 250 Q330 232 322 182 Q316 166 282 166', WOOD, 12) +
    pen.line('M102 246 Q74 230 80 184', '#efd3ac', 3),
}
