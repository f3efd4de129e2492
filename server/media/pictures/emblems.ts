/*
 * Draws the 400 by 400 SVG pictures of groups, icons, mini-programs and banks. The exported
 * functions look a name up in their table, and `emblem` then paints the ground in the entry's
 * colour and the entry's drawing on top. Groups and mini-programs that are not in a table get a
 * substitute, while an unknown icon or bank gives undefined, which the route answers with 404.
 * Icons and banks stand on a disc, the other two on a full square.
 */
import { chance } from '../../world/mall/chance'
import { document } from '../../world/mall/pictures/goods'
import { Pen } from '../../world/mall/pictures/Pen'
import { own } from '../../world/own'

/** A picture of 400 by 400 on ground of the pen's colour. */
interface Emblem {
  /**
   * Several drawings repeat this value for details that should look cut out down to the ground,
   * such as the jewel of the crown. Change both together.
   */
  colour: string
  /**
   * Returns SVG text. What comes later in it covers what comes earlier, so the order of the parts
   * matters.
   */
  draw(pen: Pen): string
}

const WHITE = '#fffdf8'

const groups: Record<string, Emblem> = {
  hiking: {
    colour: '#6fb3a0',
    // The two white caps start at the same points as the peaks, (158, 128) and (262, 184). Move a
    // peak and its cap together.
    draw: (pen) =>
      pen.oval(278, 124, 34, 34, '#ffe08a') +
      pen.path('M40 318 L158 128 L226 238 L262 184 L360 318 Z', pen.down('#3f7f74', '#2f6259')) +
      pen.path('M158 128 L192 184 L172 174 L156 194 L138 176 L124 184 Z', WHITE) +
      pen.path('M262 184 L284 214 L264 208 L248 214 L242 214 Z', WHITE) +
      pen.line('M92 336 Q150 300 200 330 T318 322', '#ffe9b8', 9, 'stroke-dasharray="2 18"'),
  },
  school: {
    colour: '#7f93c9',
    draw: (pen) =>
      pen.path('M130 214 V274 Q200 316 270 274 V214 Z', pen.down('#39456e', '#2b3557')) +
      pen.path('M200 120 L336 184 L200 248 L64 184 Z', pen.down('#4d5c8d', '#39456e')) +
      pen.line('M200 184 L300 204 V270', '#ffd36b', 7) +
      pen.path('M290 266 h20 l6 44 h-32 Z', '#ffd36b'),
  },
  market: {
    colour: '#f2b36b',
    // The fruit comes before the basket, whose rim at y 214 hides its lower part: the orange one
    // reaches down to 190 + 50 = 240.
    draw: (pen) =>
      pen.oval(158, 196, 46, 46, pen.ball('#e8604c')) +
      pen.oval(242, 190, 50, 50, pen.ball('#f5a93b')) +
      pen.oval(200, 168, 42, 42, pen.ball('#8fbf4d')) +
      pen.line('M200 130 Q202 112 214 104', '#7a5233', 7) +
      pen.path('M212 112 Q240 92 256 112 Q234 128 212 112 Z', '#5f9a4c') +
      pen.path(
        'M88 214 H312 L288 322 Q286 332 274 332 H126 Q114 332 112 322 Z',
        pen.down('#c98b52', '#9c6537'),
      ) +
      pen.line(
        'M100 246 H300 M106 278 H294 M112 306 H288 M150 216 L160 330 M200 216 V330 M250 216 L240 330',
        '#7d4d27',
        5,
        'opacity=".45"',
      ),
  },
  speak: {
    colour: '#a58be0',
    // The dots are centred in the white bubble, which spans x 60 to 282 with its middle at 171.
    draw: (pen) =>
      pen.path(
        'M92 118 H250 Q282 118 282 150 V210 Q282 242 250 242 H166 L122 280 V242 H92 Q60 242 60 210 V150 Q60 118 92 118 Z',
        WHITE,
      ) +
      pen.path(
        'M306 182 Q340 182 340 214 V266 Q340 296 310 296 V328 L272 296 H214 Q190 296 184 272 H258 Q306 270 306 222 Z',
        '#c8f749',
      ) +
      [120, 171, 222].map((x) => pen.oval(x, 182, 13, 13, '#a58be0')).join(''),
  },
}

const icons: Record<string, Emblem> = {
  crown: {
    colour: '#e5b450',
    draw: (pen) =>
      pen.path('M88 274 L72 140 L144 196 L200 104 L256 196 L328 140 L312 274 Z', WHITE) +
      pen.box(88, 292, 224, 26, 13, WHITE) +
      pen.oval(200, 232, 17, 17, '#e5b450'),
  },
  discount: {
    colour: '#ef7d6b',
    draw: (pen) =>
      pen.path('M92 200 L196 92 H306 V202 L198 308 Q186 320 174 308 L92 224 Q80 212 92 200 Z', WHITE) +
      pen.oval(264, 136, 15, 15, '#ef7d6b') +
      pen.line('M166 236 L226 176', '#ef7d6b', 13) +
      pen.oval(172, 184, 12, 12, '#ef7d6b') +
      pen.oval(220, 228, 12, 12, '#ef7d6b'),
  },
  drama: {
    colour: '#8f7be0',
    draw: (pen) =>
      pen.box(80, 154, 240, 154, 20, WHITE) +
      pen.path('M80 138 L86 96 Q88 86 98 86 H302 Q314 86 314 98 V138 Z', WHITE, 'opacity=".75"') +
      pen.line('M132 92 L112 134 M188 92 L168 134 M244 92 L224 134 M298 92 L280 134', '#8f7be0', 13) +
      pen.path('M178 194 Q178 184 188 190 L232 222 Q240 230 232 238 L188 268 Q178 274 178 264 Z', '#8f7be0'),
  },
  delivery: {
    colour: '#5fb0c9',
    // A wheel is a disc of 33 in the ground's colour under a white one of 22, which leaves a gap
    // of 11 between wheel and van.
    draw: (pen) =>
      pen.box(62, 130, 160, 132, 16, WHITE) +
      pen.path('M234 166 H286 Q294 166 299 173 L334 218 Q338 223 338 230 V262 H234 Z', WHITE) +
      pen.path('M252 184 H282 L308 218 H252 Z', '#5fb0c9') +
      [126, 278].map((x) => pen.oval(x, 270, 33, 33, '#5fb0c9') + pen.oval(x, 270, 22, 22, WHITE)).join(''),
  },
  gift: {
    colour: '#e98fb0',
    // The ribbon follows both boxes, as it must cross them. It runs from the lid's top at 150 to
    // 150 + 164 = 314, the bottom of the lower box.
    draw: (pen) =>
      pen.box(78, 150, 244, 54, 12, WHITE) +
      pen.box(96, 216, 208, 98, 14, WHITE) +
      pen.box(186, 150, 28, 164, 0, '#e98fb0') +
      pen.line('M200 146 Q150 70 126 106 Q110 140 200 146 Q290 140 274 106 Q250 70 200 146', WHITE, 15),
  },
  service: {
    colour: '#6fb38a',
    draw: (pen) =>
      pen.line('M96 220 V196 Q100 96 200 96 Q300 96 304 196 V220', WHITE, 18) +
      pen.box(78, 192, 46, 84, 20, WHITE) +
      pen.box(276, 192, 46, 84, 20, WHITE) +
      pen.line('M300 274 Q296 312 228 312', WHITE, 14) +
      pen.oval(212, 312, 22, 15, WHITE),
  },
}

const applets: Record<string, Emblem> = {
  garden: {
    colour: '#7dbb6a',
    draw: (pen) =>
      pen.oval(304, 104, 38, 38, '#ffe08a') +
      pen.line('M200 286 Q196 224 202 176', WHITE, 13) +
      pen.path('M200 226 Q104 224 92 138 Q188 132 200 226 Z', pen.down('#d9f2b4', '#a8d67c')) +
      pen.path('M202 192 Q206 104 300 110 Q298 196 202 192 Z', pen.down(WHITE, '#cfeaa6')) +
      pen.path(
        'M112 286 H288 L270 340 Q266 350 254 350 H146 Q134 350 130 340 Z',
        pen.down('#c98b52', '#9c6537'),
      ),
  },
  'dividend-pool': {
    colour: '#5b9fd6',
    draw: (pen) =>
      pen.oval(200, 152, 74, 74, pen.ball('#f5c44e')) +
      pen.text(200, 184, 88, '¥', WHITE, 'font-weight="700"') +
      pen.line('M56 262 Q92 234 128 262 T200 262 T272 262 T344 262', WHITE, 17) +
      pen.line('M56 314 Q92 286 128 314 T200 314 T272 314 T344 314', WHITE, 17, 'opacity=".6"'),
  },
}

const otherApplet: Emblem = {
  colour: '#9b8be0',
  // A grid of two by two: squares of 92 at 96 and 212 leave a gap of 24. The disc fills the fourth
  // place, with its centre at 212 + 46 = 258.
  draw: (pen) =>
    [
      [96, 96],
      [212, 96],
      [96, 212],
    ]
      .map(([x, y]) => pen.box(x!, y!, 92, 92, 22, WHITE))
      .join('') + pen.oval(258, 258, 46, 46, '#ffe08a'),
}

/** A bank is known by its colour and one character. */
const banks: Record<string, [character: string, colour: string]> = {
  ICBC: ['工', '#d0474a'],
  ABC: ['农', '#2f9a83'],
  BOC: ['中', '#b8404f'],
  CCB: ['建', '#3466a8'],
  COMM: ['交', '#34508a'],
  PSBC: ['邮', '#2f8a55'],
  CMB: ['招', '#c9484e'],
  SPDB: ['浦', '#3d6ea5'],
  CITIC: ['信', '#cf5040'],
  ALIPAY: ['支', '#3d8fe6'],
  WECHAT: ['微', '#45b85c'],
}

/**
 * With `round`, the corners outside the disc stay unpainted, and the pale glow is left out.
 */
function emblem({ colour, draw }: Emblem, round = false): string {
  const pen = new Pen(colour)
  const ground = pen.aslant(pen.tone(0.24), pen.tone(-0.06))
  const body =
    (round ? pen.oval(200, 200, 200, 200, ground) : pen.box(0, 0, 400, 400, 0, ground)) +
    (round ? '' : pen.blur(110, 70, 260, 200, '#ffffff', 0.45)) +
    draw(pen)
  // `pen.definitions` is read after the body is built; read earlier, it would miss whatever
  // drawing adds to the pen.
  return document(400, 400, pen.definitions + body)
}

/** Groups whose picture nobody drew show their first character. */
export function groupPicture(name: string): string {
  // The substitute borrows the colours of the drawn groups. With four of them, a chance of 0.6
  // gives floor(2.4) = 2, the market's colour. Another entry in `groups` changes the length and so
  // may recolour groups without a drawing.
  const colours = Object.values(groups).map(({ colour }) => colour)
  return emblem(
    own(groups, name) ?? {
      colour: colours[Math.floor(chance(name) * colours.length)]!,
      // Spreading splits by code point, so an emoji made of a surrogate pair is not cut in half.
      // An empty name draws no character. The y lies about 0.35 of the size below the centre, here
      // 66 for 190, so another size needs another y.
      draw: (pen) => pen.text(200, 266, 190, [...name][0] ?? '', WHITE, 'font-weight="600"'),
    },
  )
}

export const appletPicture = (id: string) => emblem(own(applets, id) ?? otherApplet)

/**
 * The name comes from the address. A bare `icons[name]` would also find inherited members such as
 * "constructor".
 */
export function iconPicture(name: string): string | undefined {
  const icon = own(icons, name)
  return icon && emblem(icon, true)
}

export function bankPicture(code: string): string | undefined {
  const bank = own(banks, code)
  if (!bank) return
  const [character, colour] = bank
  // Builds an emblem on the fly, so that banks share the ground and the disc with the icons.
  return emblem(
    { colour, draw: (pen) => pen.text(200, 274, 210, character, WHITE, 'font-weight="700"') },
    true,
  )
}
