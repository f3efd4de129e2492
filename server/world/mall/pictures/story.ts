/*
 * Draws the three long pictures that describe a product, each a separate SVG of the same width.
 * `storyPicture` finds the seed, picks one of three drawing functions by part number and hands it
 * a pen in the product's first colour. The functions share no state: each computes its own layout
 * from the seed and wraps it with `document`.
 */
import { goodsSeed } from '../seeds/goods'
import { venues } from '../seeds/venues'
import { coloursOf, document, figure } from './goods'
import { Pen } from './Pen'

/**
 * The x of 188 in the texts below is the middle of this width, rounded up.
 */
const WIDTH = 375

/** The long description of a product, in three pictures under each other. */
export function storyPicture(id: string, part: number): string | undefined {
  const seed = goodsSeed(id)
  // Parts count from 1, so 0 or 4 finds no function and the result is undefined, as it is for an
  // unknown id.
  const draw = [promise, details, brand][part - 1]
  return seed && draw?.(seed, new Pen(coloursOf(seed)[0]!))
}

type Seed = NonNullable<ReturnType<typeof goodsSeed>>

function promise(seed: Seed, pen: Pen): string {
  // The subtitle is cut at the Chinese comma: of three phrases the first becomes the large
  // headline and the other two, joined again, the smaller line. Without a comma that smaller line
  // is empty.
  return document(
    WIDTH,
    460,
    `<rect width="${WIDTH}" height="460" fill="${pen.tone(0.72)}"/><circle cx="188" cy="276" r="136" fill="${pen.tone(0.46)}"/>` +
      pen.text(188, 56, 13, seed.brand, pen.tone(-0.5), 'letter-spacing="4"') +
      pen.text(188, 94, 25, seed.subTitle.split('，')[0]!, pen.tone(-0.68), 'font-weight="700"') +
      pen.text(188, 122, 14, seed.subTitle.split('，').slice(1).join('，'), pen.tone(-0.5)) +
      figure(seed, 0, 56, 142, 264) +
      pen.text(188, 434, 12, seed.name, pen.tone(-0.5)),
  )
}

function details(seed: Seed, pen: Pen): string {
  const rows: [string, string][] = [
    ['品牌', seed.brand],
    ['品类', seed.subCategory],
    ...seed.specs.map(({ name, options }): [string, string] => [
      name,
      options.map((option) => option.name).join(' / '),
    ]),
    ['产地', '中国'],
  ]
  const colours = coloursOf(seed)
  const shown = colours.slice(0, 4)
  // Dividing by at least 3 keeps a single colour from filling the row. One colour gets a size of
  // about 107 and starts at about 134; four get 80 each and start at 27.5.
  const size = 320 / Math.max(3, shown.length)
  const left = (WIDTH - size * shown.length) / 2
  // The height grows with the table. With two specs there are five rows: the last spans 370 to 406
  // in a picture 440 high, which leaves 34 below. The 250 here and in the white ground must change
  // together with the 218 at which the rows begin.
  return document(
    WIDTH,
    250 + rows.length * 38,
    `<rect width="${WIDTH}" height="${250 + rows.length * 38}" fill="#ffffff"/>` +
      pen.text(
        188,
        46,
        19,
        colours.length > 1 ? '总有一款是你的' : '看得见的用心',
        pen.tone(-0.68),
        'font-weight="700"',
      ) +
      `<rect x="172" y="58" width="32" height="3" rx="1.5" fill="${pen.colour}"/>` +
      shown
        .map(
          (colour, index) =>
            `<rect x="${left + index * size + 4}" y="82" width="${size - 8}" height="${size - 8}" rx="10" fill="${pen.tone(0.74, colour)}"/>` +
            figure(seed, index, left + index * size + 8, 86, size - 16),
        )
        .join('') +
      rows
        .map(
          ([name, value], index) =>
            `<rect x="20" y="${218 + index * 38}" width="335" height="36" fill="${index % 2 ? '#ffffff' : pen.tone(0.84)}"/>` +
            pen.text(62, 241 + index * 38, 13, name, pen.tone(-0.5)) +
            pen.text(226, 241 + index * 38, value.length > 22 ? 10 : 13, value, '#333333'),
        )
        .join(''),
  )
}

function brand(seed: Seed, pen: Pen): string {
  const story = venues.find((venue) => venue.brand === seed.brand)?.story ?? ''
  // Cuts the story into lines of at most 17 characters, so 40 become 17, 17 and 6. An empty story
  // matches nothing, hence the fallback to no lines. Four lines end at 186; a fifth, at 212, would
  // reach the circles around 222.
  const lines = story.match(/.{1,17}/g) ?? []
  return document(
    WIDTH,
    300,
    `<rect width="${WIDTH}" height="300" fill="${pen.tone(-0.5)}"/><circle cx="320" cy="40" r="90" fill="${pen.tone(-0.4)}"/><circle cx="40" cy="290" r="110" fill="${pen.tone(-0.44)}"/>` +
      pen.text(188, 66, 24, seed.brand, '#fffaf0', 'font-weight="700" letter-spacing="6"') +
      lines.map((line, index) => pen.text(188, 108 + index * 26, 14, line, pen.tone(0.7))).join('') +
      ['官方正品', '七天退换', '破损包赔']
        .map(
          (text, index) =>
            `<circle cx="${84 + index * 104}" cy="222" r="17" fill="none" stroke="#fffaf0" stroke-width="1.5"/><path d="M${77 + index * 104} 222 l5 6 l10 -12" fill="none" stroke="#fffaf0" stroke-width="2.4" stroke-linecap="round"/>` +
            pen.text(84 + index * 104, 262, 12, text, '#fffaf0'),
        )
        .join(''),
  )
}
