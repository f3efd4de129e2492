/*
 * Draws gadgets as SVG markup in the same way as the other drawings: an entry takes a Pen and
 * returns joined pieces, painted from back to front. Devices with a display stack body, dark glass
 * and then picture or text, each inset in the one before. Tilted devices are written upright and
 * turned as a whole by a surrounding group, which keeps their inner coordinates simple. Paired
 * parts such as ear cups come from small tables run through map. Clock times, step counts and
 * lettering are fixed text, so nothing here follows a real clock.
 */
import type { Drawing } from '../Drawing'
import type { Pen } from '../Pen'

const GLASS = '#20242e'

/** A landscape in the colours of the device: what its screen shows. */
function wallpaper(pen: Pen, x: number, y: number, w: number, h: number, radius: number) {
  // A rounded rectangle written as a path, because clip takes an outline and not a box. For the
  // phone's 91, 67, 122, 264, 19 the top edge runs from x = 110 to 194 and the corner ends at 213,
  // 86. The radius must not exceed half of w or h, or the straight edges would run backwards.
  const d = `M${x + radius} ${y} H${x + w - radius} Q${x + w} ${y} ${x + w} ${y + radius} V${y + h - radius} Q${x + w} ${y + h} ${x + w - radius} ${y + h} H${x + radius} Q${x} ${y + h} ${x} ${y + h - radius} V${y + radius} Q${x} ${y} ${x + radius} ${y} Z`
  // Passes a base colour of its own, so the shade is worked out from this violet.
  const sky = pen.tone(0.2, '#8f86d8')
  // Positions are fractions of w and h, so one scene fits a tall phone and a wide laptop. The sun
  // takes both radii from w and therefore stays round. Sky, sun, far hills, near hills and the
  // faint slanted glare have to keep this order.
  return pen.clip(
    d,
    pen.box(x, y, w, h, 0, pen.down(sky, '#f9c9a8')) +
      pen.oval(x + w * 0.66, y + h * 0.4, w * 0.14, w * 0.14, '#fff3d6') +
      pen.path(
        `M${x} ${y + h * 0.62} Q${x + w * 0.28} ${y + h * 0.44} ${x + w * 0.56} ${y + h * 0.64} T${x + w} ${y + h * 0.56} V${y + h} H${x} Z`,
        '#7d74b8',
      ) +
      pen.path(
        `M${x} ${y + h * 0.76} Q${x + w * 0.4} ${y + h * 0.6} ${x + w} ${y + h * 0.8} V${y + h} H${x} Z`,
        '#4f4a86',
      ) +
      pen.path(`M${x} ${y} H${x + w * 0.56} L${x + w * 0.1} ${y + h} H${x} Z`, '#fff', 'opacity=".1"'),
  )
}

/**
 * Rings shrink in proportion to r, so the same code serves the phone's 11 and the camera's 62,
 * where the metal rim is about 10 wide. The white glint sits up and to the left of the centre.
 */
const lens = (pen: Pen, x: number, y: number, r: number) =>
  pen.oval(x, y, r, r, '#b9bec6') +
  pen.oval(x, y, r * 0.84, r * 0.84, '#15171d') +
  pen.oval(x, y, r * 0.5, r * 0.5, pen.ball('#3d4d7a')) +
  pen.oval(x - r * 0.24, y - r * 0.28, r * 0.16, r * 0.12, '#ffffff', 'opacity=".9"')

/**
 * The straps stop at y = 132 and start again at 262, so the face has to cover at least that gap.
 * It is joined last to hide the strap ends: the watch spans 122 to 270, the band 112 to 282, and
 * both leave the first hole at 292 free.
 */
const strapped = (pen: Pen, face: string) =>
  pen.onFloor(200, 150) +
  pen.path('M158 132 L164 48 Q166 36 178 36 H222 Q234 36 236 48 L242 132 Z', pen.round()) +
  pen.path('M158 262 L164 334 Q166 344 178 344 H222 Q234 344 236 334 L242 262 Z', pen.round()) +
  [292, 306, 320].map((y) => pen.oval(200, y, 4, 3, pen.tone(-0.4))).join('') +
  face

export const digital: Record<string, Drawing> = {
  // Two phones, the back of one behind the front of the other. The front one comes second so that
  // it overlaps, and each has its own turn. Its picture is inset by 5 units from the glass, and
  // the camera dot follows the picture or it would be covered.
  phone: (pen) =>
    pen.onFloor(206, 220) +
    `<g transform="rotate(8 260 220)">${pen.box(196, 66, 132, 268, 24, pen.round(pen.tone(0.1)))}${pen.box(206, 78, 60, 66, 17, pen.tone(-0.14))}${lens(pen, 226, 98, 15)}${lens(pen, 226, 128, 11)}${pen.oval(250, 98, 5, 5, '#fff6d8')}${pen.text(262, 250, 15, '极昼', pen.ink)}</g>` +
    `<g transform="rotate(-5 150 220)">${pen.box(82, 58, 140, 282, 26, pen.round('#c3c7cd'))}${pen.box(86, 62, 132, 274, 23, GLASS)}${wallpaper(pen, 91, 67, 122, 264, 19)}${pen.text(152, 130, 30, '09:30', '#ffffff', 'font-weight="300"')}${pen.text(152, 150, 9, '星期五', '#ffffff')}${pen.oval(152, 80, 4.6, 4.6, '#0c0d11')}</g>`,

  // Frame, glass and picture are turned together, while the pen lies outside that group and keeps
  // its own slant. The grey tip repeats the start of the white line, so both must begin at the
  // same point.
  tablet: (pen) =>
    pen.onFloor(200, 280) +
    `<g transform="rotate(-6 200 220)">${pen.box(60, 108, 280, 214, 20, pen.round('#c3c7cd'))}${pen.box(64, 112, 272, 206, 17, GLASS)}${wallpaper(pen, 74, 122, 252, 186, 8)}</g>` +
    pen.line('M120 342 L340 292', '#ffffff', 11) +
    pen.line('M120 342 L132 339', '#6b6e76', 8) +
    pen.line('M126 338 L338 289', '#d8dbe2', 2.4),

  // Each row holds a cup's centre and the direction towards the head, 1 for the left and -1 for
  // the right. Multiplying by side mirrors the offsets: the cushions cover 108 to 144 and 256 to
  // 292, eight units further in than the shells. The cups follow the headband to hide its ends.
  // The ! marks are needed only because the compiler sees plain number arrays.
  headphones: (pen) =>
    pen.onFloor(200, 220) +
    pen.line('M104 244 Q92 74 200 74 Q308 74 296 244', pen.tone(-0.24), 20) +
    pen.line('M102 214 Q100 78 200 76 Q300 78 298 214', pen.tone(0.16), 12) +
    pen.line('M128 112 Q152 78 200 78', '#ffffff', 4, 'opacity=".7"') +
    [
      [106, 1],
      [294, -1],
    ]
      .map(
        ([x, side]) =>
          pen.box(x! - 30, 208, 60, 118, 29, pen.round(pen.tone(-0.1))) +
          pen.box(x! + side! * 20 - 18, 216, 36, 102, 17, pen.round(pen.tone(-0.4))) +
          pen.oval(x! - side! * 12, 266, 13, 30, pen.tone(0.3), 'opacity=".6"'),
      )
      .join(''),

  // Case, lid and dark opening come first, then the buds over them. In each bud the stem precedes
  // the head, which covers its top. The sign in the table turns the tips towards each other, to x
  // = 174 and 226.
  earbuds: (pen) =>
    pen.onFloor(200, 230) +
    pen.path(
      'M96 252 Q96 224 124 224 H276 Q304 224 304 252 V300 Q304 340 264 340 H136 Q96 340 96 300 Z',
      pen.round(),
    ) +
    pen.path(
      'M96 236 Q96 146 200 146 Q304 146 304 236 Q280 226 200 226 Q120 226 96 236 Z',
      pen.ball(pen.tone(0.1)),
    ) +
    pen.path('M104 232 Q200 214 296 232 Q290 246 200 246 Q110 246 104 232 Z', pen.tone(-0.36)) +
    [
      [158, 1],
      [242, -1],
    ]
      .map(
        ([x, side]) =>
          pen.path(`M${x! - 9} 176 H${x! + 9} V238 H${x! - 9} Z`, pen.round('#fffdf8')) +
          pen.oval(x! + side! * 4, 166, 24, 21, pen.ball('#fffdf8')) +
          pen.oval(x! + side! * 16, 168, 7, 10, '#55585e'),
      )
      .join('') +
    pen.oval(200, 284, 4, 4, '#a5f0b5'),

  // The clip path repeats the body's box with its radius of 54, so the two must change together.
  // Odd rows of holes shift by 7.5, half the column step, and their last hole at x = 333.5 falls
  // outside the body's edge at 322, where the clip removes it. The name plate then covers the
  // holes in the middle.
  speaker: (pen) =>
    pen.onFloor(200, 250) +
    pen.line('M306 168 Q348 170 338 226', pen.tone(-0.3), 10) +
    pen.box(78, 160, 244, 180, 54, pen.round()) +
    pen.clip(
      'M78 214 Q78 160 132 160 H268 Q322 160 322 214 V286 Q322 340 268 340 H132 Q78 340 78 286 Z',
      Array.from({ length: 10 }, (_, row) =>
        Array.from({ length: 17 }, (_, column) =>
          pen.oval(
            86 + column * 15 + (row % 2) * 7.5,
            176 + row * 16,
            3.2,
            3.2,
            pen.tone(-0.36),
            'opacity=".55"',
          ),
        ).join(''),
      ).join(''),
    ) +
    pen.box(148, 228, 104, 44, 22, pen.tone(-0.24)) +
    pen.text(200, 257, 19, '声屿', '#fffaf0', 'letter-spacing="4"') +
    pen.gleam('M96 210 Q104 176 150 172 Q116 190 112 226 Z', 0.4),

  // The aerial is drawn before the body, which hides its foot. Nine slats from y = 200 to 304 fit
  // the panel's 186 to 320. The red needle stands at 274, between two of the marks, and each
  // knob's pointer runs from its centre straight up.
  radio: (pen) =>
    pen.onFloor(200, 270) +
    pen.line('M284 172 L340 62', '#b9bec6', 5) +
    pen.oval(340, 62, 6, 6, '#d9dce2') +
    pen.box(66, 166, 268, 174, 24, pen.round(pen.tone(0.04), 0.7)) +
    pen.line(
      'M72 206 Q200 196 328 208 M72 250 Q200 262 328 248 M72 300 Q200 290 328 304',
      pen.tone(-0.24),
      2,
      'opacity=".35"',
    ) +
    pen.box(84, 186, 142, 134, 14, '#f3e7d0') +
    Array.from({ length: 9 }, (_, row) => pen.line(`M96 ${200 + row * 13} H214`, '#c0a988', 4)).join('') +
    pen.box(240, 188, 76, 40, 7, '#fff4d6') +
    pen.line(
      'M250 214 V206 M260 214 V202 M270 214 V206 M280 214 V202 M290 214 V206 M300 214 V202',
      '#7a5038',
      1.8,
    ) +
    pen.line('M274 192 V224', '#d2443f', 2.4) +
    [260, 300]
      .map((x) => pen.oval(x, 278, 17, 17, pen.ball('#e0bd7c')) + pen.line(`M${x} 278 V265`, '#7a5038', 3))
      .join(''),

  // Both rings are arcs around 200, 196 from the left point clockwise to the bottom. The large-arc
  // flag makes them three quarters of a circle; without it only the missing lower left quarter
  // would be drawn.
  watch: (pen) =>
    strapped(
      pen,
      pen.box(138, 122, 124, 148, 38, pen.round('#9aa0aa')) +
        pen.box(262, 172, 10, 34, 4, pen.round('#c3c7cd')) +
        pen.box(144, 128, 112, 136, 33, GLASS) +
        pen.line('M158 196 A42 42 0 1 1 200 238', '#f08c6c', 8) +
        pen.line('M172 196 A28 28 0 1 1 200 224', '#a5d8c3', 8) +
        pen.text(200, 203, 20, '9:30', '#ffffff', 'font-weight="600"') +
        pen.text(200, 254, 10, '6,842 步', '#c3c7cd') +
        pen.gleam('M156 138 H206 L160 236 Q150 232 150 220 V158 Q150 144 156 138 Z', 0.09),
    ),

  // Hours and minutes are separate texts stacked for the narrow glass. The heart is mirrored about
  // x = 200, in line with the centred figures.
  band: (pen) =>
    strapped(
      pen,
      pen.box(164, 112, 72, 170, 30, pen.round(pen.tone(-0.3))) +
        pen.box(170, 118, 60, 158, 25, GLASS) +
        pen.text(200, 172, 24, '09', '#ffffff', 'font-weight="600"') +
        pen.text(200, 198, 24, '30', '#a5d8c3', 'font-weight="600"') +
        pen.path(
          'M200 242 L190 232 Q184 224 191 220 Q197 218 200 224 Q203 218 209 220 Q216 224 210 232 Z',
          '#f0556c',
        ) +
        pen.text(200, 262, 11, '72', '#ffffff'),
    ),

  // The remainder by 11 picks five accent keys, among them both ends of the first row and column 7
  // of the second (1 + 21 = 22). Each key is a dark base with a smaller cap flush at the top, so
  // five units of base show below as its front. Among the others, each fifth along a row gets a
  // deeper cap. The four rows end at 289, just above the space bar at 292.
  keyboard: (pen) =>
    pen.onFloor(200, 320) +
    `<g transform="rotate(-7 200 250)">${pen.box(34, 168, 332, 158, 16, pen.down(pen.tone(0.1), pen.tone(-0.24)))}${Array.from(
      { length: 4 },
      (_, row) =>
        Array.from({ length: 12 }, (_, column) => {
          const special = (row + column * 3) % 11 === 0
          return (
            pen.box(46 + column * 26, 180 + row * 28, 23, 25, 5, special ? '#c96f52' : pen.tone(-0.2)) +
            pen.box(
              48 + column * 26,
              180 + row * 28,
              19,
              20,
              4,
              special ? '#f08c6c' : pen.tone((column + row) % 5 ? 0.62 : 0.3),
            )
          )
        }).join(''),
    ).join(
      '',
    )}${pen.box(124, 292, 152, 24, 5, pen.tone(-0.2))}${pen.box(126, 292, 148, 19, 4, pen.tone(0.62))}${pen.oval(334, 304, 13, 11, pen.ball('#e0bd7c'))}</g>`,

  // The wheel covers the middle of the seam between the buttons, so it has to come after that
  // line; its three grooves come after the wheel.
  mouse: (pen) =>
    pen.onFloor(200, 190) +
    `<g transform="rotate(-14 200 250)">${pen.path('M200 130 Q282 130 282 232 Q282 340 200 340 Q118 340 118 232 Q118 130 200 130 Z', pen.ball())}${pen.line('M120 222 Q200 246 280 222 M200 132 V234', pen.tone(-0.3), 2.4)}${pen.box(192, 162, 16, 40, 8, pen.tone(-0.5))}${pen.line('M194 172 H206 M194 180 H206 M194 188 H206', pen.tone(0.3), 2)}${pen.text(200, 300, 14, '极昼', pen.ink)}</g>`,

  // Dashes of 13 with gaps of 4 stand for the keys. Each row starts 7 further left and ends 7
  // further right than the one behind, from 92 to 308 up to 78 to 322, to follow the widening
  // base.
  laptop: (pen) =>
    pen.onFloor(200, 330) +
    pen.box(74, 110, 252, 170, 12, pen.round()) +
    pen.box(80, 116, 240, 158, 8, GLASS) +
    wallpaper(pen, 86, 122, 228, 146, 4) +
    pen.path(
      'M66 280 H334 L370 330 Q370 340 360 340 H40 Q30 340 30 330 Z',
      pen.down(pen.tone(0.3), pen.tone(-0.08)),
    ) +
    [288, 297, 306]
      .map((y, row) =>
        pen.line(`M${92 - row * 7} ${y} H${308 + row * 7}`, pen.tone(-0.5), 6, 'stroke-dasharray="13 4"'),
      )
      .join('') +
    pen.path('M162 314 H238 L244 330 H156 Z', pen.tone(-0.1)) +
    pen.path('M30 330 H370 Q370 340 360 340 H40 Q30 340 30 330 Z', pen.tone(-0.24)),

  // The cable goes first so that the case covers where it starts, and the socket is added last on
  // the top edge.
  powerbank: (pen) =>
    pen.onFloor(200, 180) +
    pen.line('M236 118 Q250 60 300 74 Q352 92 330 170 Q310 240 344 336', pen.tone(-0.16), 7) +
    pen.box(122, 112, 152, 228, 28, pen.round()) +
    pen.box(158, 134, 80, 30, 8, GLASS) +
    pen.text(198, 156, 19, '100%', '#a5f0b5', 'font-weight="600"') +
    pen.text(198, 250, 20, '极昼', pen.ink, 'letter-spacing="4"') +
    pen.text(198, 274, 11, '20000mAh', pen.ink) +
    pen.box(222, 106, 26, 12, 3, '#b9bec6'),

  // The prongs reach to y = 132 and the body starts at 126, so their lower ends disappear behind
  // it. The rows mix numbers and strings, which gives the compiler a union type; Number and String
  // settle it and change no value here.
  charger: (pen) =>
    pen.onFloor(200, 190) +
    [[162], [214]].map(([x]) => pen.box(x!, 86, 15, 46, 3, pen.round('#c3c7cd'))).join('') +
    pen.box(112, 126, 176, 214, 32, pen.round('#f8f5ef')) +
    [
      [182, '#f08c6c'],
      [222, '#4a4a50'],
      [262, '#4a4a50'],
    ]
      .map(
        ([y, colour]) =>
          pen.box(164, Number(y), 72, 22, 11, '#d9dce2') +
          pen.box(174, Number(y) + 7, 52, 8, 4, String(colour)),
      )
      .join('') +
    pen.text(200, 318, 16, '极昼 GaN', '#6b6e76'),

  // The photo comes before the body, whose top at y = 144 hides its lower part, so it seems to
  // slide out of the camera. The extra ring has the same centre and radius as the lens and must
  // follow it, or the lens would cover its inner half.
  camera: (pen) =>
    pen.onFloor(200, 260) +
    pen.box(108, 56, 184, 110, 4, '#fffdf8') +
    pen.box(120, 66, 160, 84, 2, pen.down('#a9cbe0', '#f9d9b8')) +
    pen.path('M120 132 Q160 98 204 126 T280 118 V150 H120 Z', '#7ea85a') +
    pen.box(74, 144, 252, 196, 34, pen.round()) +
    pen.box(96, 158, 208, 11, 5, pen.tone(-0.5)) +
    pen.path('M74 262 H326 V306 Q326 340 292 340 H108 Q74 340 74 306 Z', pen.tone(0.5), 'opacity=".5"') +
    lens(pen, 200, 250, 62) +
    pen.oval(200, 250, 62, 62, 'none', `stroke="${pen.tone(0.5)}" stroke-width="5"`) +
    pen.box(106, 184, 48, 24, 7, '#fff6d8') +
    pen.oval(284, 200, 13, 13, pen.ball('#f0556c')) +
    pen.box(98, 214, 26, 5, 2, '#f2d467') +
    pen.box(98, 222, 26, 5, 2, '#f08c6c') +
    pen.box(98, 230, 26, 5, 2, '#5da6c6'),

  // Uses fixed colours throughout its own shapes and text and never asks for the pen's colour,
  // tone or ink.
  membercard: (pen) =>
    pen.onFloor(200, 270) +
    `<g transform="rotate(-9 200 220)">${pen.box(62, 132, 276, 172, 20, pen.aslant('#7d63e8', '#c294ff'))}${pen.oval(300, 150, 90, 70, '#ffffff', 'opacity=".12"')}${pen.text(122, 180, 24, '萤伴会员', '#fffaf0', 'font-weight="700"')}${pen.box(80, 216, 44, 32, 6, '#f0cf7c')}${pen.text(140, 284, 15, '1001  ····  ····', '#fffaf0', 'letter-spacing="2"')}</g>`,
}
