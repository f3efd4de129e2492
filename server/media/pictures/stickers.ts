import { document } from '../../world/mall/pictures/goods'
import { Pen } from '../../world/mall/pictures/Pen'
import { own } from '../../world/own'

interface Mood {
  colour: string
  words: string
  eyes: string
  mouth: string
  /** The sticker's movement, which it repeats all the time. */
  move: ['translate' | 'rotate', string]
}

const OPEN = 'M158 168 v14 M242 168 v14'
const CLOSED = 'M144 178 q14 -16 28 0 M228 178 q14 -16 28 0'
const SQUEEZED = 'M146 164 l22 12 l-22 12 M254 164 l-22 12 l22 12'

const MOODS: Record<string, Mood> = {
  hello: {
    colour: '#ffd36b',
    words: '你好呀',
    eyes: OPEN,
    mouth: 'M180 204 q20 22 40 0',
    move: ['rotate', '-8 200 280;8 200 280;-8 200 280'],
  },
  got: {
    colour: '#8fd0b5',
    words: '收到！',
    eyes: CLOSED,
    mouth: 'M176 202 q24 26 48 0',
    move: ['translate', '0 0;0 -22;0 0;0 0'],
  },
  laugh: {
    colour: '#f7a97e',
    words: '哈哈哈',
    eyes: SQUEEZED,
    mouth: 'M170 200 h60 q-4 36 -30 36 t-30 -36',
    move: ['rotate', '0 200 280;-14 200 280;14 200 280;0 200 280'],
  },
  go: {
    colour: '#a58be0',
    words: '冲鸭',
    eyes: OPEN,
    mouth: 'M184 206 h32',
    move: ['translate', '-18 0;18 -10;-18 0'],
  },
  night: {
    colour: '#86a8dc',
    words: '晚安',
    eyes: CLOSED,
    mouth: 'M192 208 q8 8 16 0',
    move: ['translate', '0 0;0 8;0 0'],
  },
}

/** A round face in one of its moods, moving. */
export function stickerPicture(name: string): string | undefined {
  const mood = own(MOODS, name)
  if (!mood) return
  const { colour, words, eyes, mouth, move } = mood
  const pen = new Pen(colour)
  const ink = pen.tone(-0.75)
  const fellow =
    pen.path('M200 72 Q300 72 304 184 Q306 268 200 268 Q94 268 96 184 Q100 72 200 72 Z', pen.ball()) +
    pen.oval(136, 206, 16, 10, '#f08a8a', 'opacity=".55"') +
    pen.oval(264, 206, 16, 10, '#f08a8a', 'opacity=".55"') +
    pen.line(eyes, ink, 10) +
    pen.line(mouth, ink, 8)
  const motion = `<animateTransform attributeName="transform" type="${move[0]}" values="${move[1]}" dur="1.2s" repeatCount="indefinite"/>`
  const text = `<text x="200" y="346" text-anchor="middle" font-family="PingFang SC,Noto Sans CJK SC,sans-serif" font-weight="700" font-size="60" fill="${ink}" stroke="#fff" stroke-width="10" paint-order="stroke">${words}</text>`
  return document(400, 400, `${pen.definitions}<g>${fellow}${motion}</g>${text}`)
}
