/*
 * Draws a portrait from nothing but an id, with no stored choice. The name of a feature and the id
 * together form the seed from which `between` or `chance` decides that feature. Four pens, for
 * ground, clothes, skin and hair, paint layers from the backdrop to the glasses. Their definitions
 * are gathered at the end and put in front of the drawing.
 */
import { between, chance } from '../../world/mall/chance'
import { document } from '../../world/mall/pictures/goods'
import { Pen } from '../../world/mall/pictures/Pen'

/**
 * Picked by position, so adding, removing or reordering entries gives existing people other
 * colours. The same holds for the hairstyles.
 */
const GROUNDS = ['#f6c9a8', '#a9cfe8', '#bfe0c4', '#f3b9bd', '#cdbdf0', '#f7dc9a', '#9fd6cf', '#e4c5dc']
const CLOTHES = ['#4f6d8f', '#e7e1d6', '#7aa287', '#d9826b', '#8a79b5', '#39424e', '#d9b35b', '#5d9aa5']
const SKINS = ['#ffe0c9', '#fbd3b5', '#f2c4a0']
const HAIRS = ['#2b2430', '#3a2b2b', '#4a3329', '#1f2430']

type Draw = (pen: Pen) => string

/** Hair behind the head and in front of it. The face is an oval of 50 by 58 around (200, 178). */
const MEN: [Draw, Draw][] = [
  [
    () => '',
    (pen) =>
      pen.path(
        'M144 178 Q136 104 200 102 Q264 104 256 178 Q252 150 238 142 Q196 150 166 134 Q150 150 144 178 Z',
      ),
  ],
  [
    () => '',
    (pen) =>
      pen.path(
        'M145 176 Q132 118 172 104 Q196 84 232 102 Q268 116 255 176 Q250 146 236 134 Q212 122 188 138 Q160 148 145 176 Z',
      ),
  ],
  [
    () => '',
    (pen) =>
      pen.path('M146 168 Q142 100 200 100 Q258 100 254 168 L247 146 Q224 128 200 128 Q176 128 153 146 Z') +
      pen.path('M146 168 L150 192 L154 160 Z M254 168 L250 192 L246 160 Z'),
  ],
]
/**
 * Here the part behind the head matters: long hair down to 292, shorter hair to 236, a bun above
 * the head, and a tail at one side.
 */
const WOMEN: [Draw, Draw][] = [
  [
    (pen) => pen.path('M130 190 Q122 92 200 92 Q278 92 270 190 Q276 262 262 292 L138 292 Q124 262 130 190 Z'),
    (pen) => pen.path('M143 184 Q138 102 204 102 Q262 104 257 184 Q246 146 216 136 Q178 156 143 184 Z'),
  ],
  [
    (pen) => pen.path('M134 196 Q126 94 200 94 Q274 94 266 196 Q268 226 250 236 L150 236 Q132 226 134 196 Z'),
    (pen) => pen.path('M143 176 Q140 102 200 102 Q260 102 257 176 Q228 156 200 156 Q172 156 143 176 Z'),
  ],
  [
    (pen) => pen.oval(200, 88, 32, 28, pen.ball()),
    (pen) =>
      pen.path(
        'M145 184 Q138 106 200 104 Q262 106 255 184 Q250 146 224 132 Q200 122 176 132 Q150 146 145 184 Z',
      ),
  ],
  [
    (pen) =>
      pen.path('M236 116 Q306 128 296 214 Q292 262 268 276 Q282 224 262 178 Z') +
      pen.path('M140 184 Q134 98 200 98 Q266 98 260 184 Z'),
    (pen) => pen.path('M145 186 Q140 110 196 108 Q260 108 255 186 Q250 150 230 134 Q190 136 145 186 Z'),
  ],
]

/** Somebody's face, always the same for the same id. After it may stand 1 for a man or 2 for a woman: "1001-1". */
export function avatarPicture(name: string): string {
  // The id must not contain a hyphen itself: what follows a second one is dropped.
  const [id, given] = name.split('-')
  // Without a number, `given` makes NaN, and the seed decides. Nonzero numbers other than 1 lead
  // to WOMEN. The seeds leave the number out, so "1001" and "1001-2" share their colours.
  const gender = Number(given) || between(1, 2, `gender ${id}`)
  // The bounds are the first and last index, so the list must not be empty.
  const pick = <T>(all: T[], what: string) => all[between(0, all.length - 1, `${what} ${id}`)]!
  // The definitions of the four pens end up in one document; a letter of its own tells each pen
  // apart.
  const ground = new Pen(pick(GROUNDS, 'ground'), 'g')
  const cloth = new Pen(pick(CLOTHES, 'cloth'), 'c')
  const skin = new Pen(pick(SKINS, 'skin'), 's')
  const hair = new Pen(pick(HAIRS, 'hair'), 'h')
  const [behind, front] = pick(gender === 1 ? MEN : WOMEN, 'style')

  const backdrop = [
    ground.box(0, 0, 400, 400, 0, ground.down(ground.tone(0.3), ground.tone(-0.04))),
    ground.oval(296, 108, 96, 96, ground.tone(0.42), 'opacity=".55"'),
    ground.blur(200, 330, 190, 130, '#2a2245', 0.12),
  ]
  // The order does the hiding: the head covers the top of the neck and the inner sides of the
  // ears, and the front hair covers the forehead.
  const person = [
    behind(hair),
    body(cloth, chance(`collar ${id}`)),
    skin.path('M176 214 H224 V262 Q200 288 176 262 Z', skin.tone(-0.14)),
    skin.oval(146, 184, 10, 14, skin.tone(-0.08)) + skin.oval(254, 184, 10, 14, skin.tone(-0.08)),
    skin.path(
      'M148 166 Q148 112 200 112 Q252 112 252 166 Q254 238 200 242 Q146 238 148 166 Z',
      skin.aslant(skin.tone(0.2), skin.colour),
    ),
    face(hair.colour, chance(`smile ${id}`)),
    front(hair),
    chance(`glasses ${id}`) < 0.25 ? glasses(hair) : '',
  ]
  // Gathered after backdrop and person are drawn, so that what drawing adds to the pens is
  // included.
  const definitions = [ground, cloth, skin, hair].map((pen) => pen.definitions).join('')
  // Enlarges the person around the middle: x 200 stays at 200 * 1.22 - 44 = 200. The lower edge
  // moves from 400 to 422, so the shoulders still reach the bottom.
  const nearer = `<g transform="translate(-44 -66) scale(1.22)">${person.join('')}</g>`
  return document(400, 400, definitions + backdrop.join('') + nearer)
}

function body(pen: Pen, collar: number): string {
  const shoulders = 'M64 400 Q70 292 160 270 Q200 300 240 270 Q330 292 336 400 Z'
  const shirt = pen.path(shoulders, pen.aslant(pen.tone(0.18), pen.tone(-0.12)))
  if (collar < 0.4) return shirt + pen.line('M158 270 Q200 306 242 270', pen.tone(-0.22), 9) // a round neck
  if (collar < 0.75)
    return (
      shirt +
      pen.path('M160 268 L200 318 L178 334 L146 278 Z', pen.tone(0.4)) +
      pen.path('M240 268 L200 318 L222 334 L254 278 Z', pen.tone(0.3))
    )
  // From 0.75 up: a thick band around the neck with two cords.
  return (
    shirt +
    pen.path(
      'M152 266 Q200 250 248 266 Q262 296 248 304 Q200 326 152 304 Q138 296 152 266 Z',
      pen.tone(0.14),
    ) +
    pen.line('M172 316 V350 M228 316 V350', pen.tone(0.5), 5)
  )
}

function face(dark: string, smile: number): string {
  // This pen's definitions do not reach the document, so the face must keep to plain colours.
  const pen = new Pen(dark)
  const mouth =
    smile < 0.5
      ? pen.line('M184 214 Q200 228 216 214', '#b4584f', 5)
      : pen.path('M183 211 Q200 216 217 211 Q212 232 200 232 Q188 232 183 211 Z', '#b4584f') +
        pen.path('M188 213 Q200 217 212 213 L210 219 Q200 222 190 219 Z', '#fff')
  // The white glints sit 2 to the right of and 2.5 above the middle of both eyes, as if lit from
  // one side.
  return (
    pen.oval(178, 182, 5.5, 7, dark) +
    pen.oval(222, 182, 5.5, 7, dark) +
    pen.oval(180, 179.5, 1.8, 1.8, '#fff') +
    pen.oval(224, 179.5, 1.8, 1.8, '#fff') +
    pen.line('M168 166 Q178 160 188 165 M212 165 Q222 160 232 166', dark, 4, 'opacity=".75"') +
    pen.line('M200 188 Q205 200 198 201', '#b4584f', 3, 'opacity=".45"') +
    pen.oval(164, 204, 11, 7, '#f08a7a', 'opacity=".3"') +
    pen.oval(236, 204, 11, 7, '#f08a7a', 'opacity=".3"') +
    mouth
  )
}

/**
 * A lens takes two half arcs, because an SVG arc that ends where it starts draws nothing. The
 * centres, 160 + 18 = 178 and 204 + 18 = 222, match the eyes in `face`; move them together.
 */
const glasses = (pen: Pen) =>
  pen.line(
    'M160 182 a18 17 0 1 0 36 0 a18 17 0 1 0 -36 0 M204 182 a18 17 0 1 0 36 0 a18 17 0 1 0 -36 0 M196 180 Q200 176 204 180 M160 180 L148 176 M240 180 L252 176',
    pen.colour,
    4,
  )
