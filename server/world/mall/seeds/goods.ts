import { colourOf } from './colours'
import { privileges, products } from './products'

export interface GoodsSeed {
  id: string
  category: string
  subCategory: string
  brand: string
  name: string
  subTitle: string
  /** Which picture is drawn, and in which colour where no option gives one. */
  drawing: string
  colour: string
  priceFen: number
  specs: { name: string; options: { name: string; extraFen: number }[] }[]
  /** The colours of the options of the first specification that has any. */
  colours: { spec: string; byOption: Map<string, string> } | undefined
  venueId?: string
  perLimit: number
  soldOut: boolean
  /** How long the membership lasts that it gives; 0 for things, which are shipped. */
  membershipDays: number
}

export const yuanToFen = (yuan: number) => Math.round(yuan * 100)

const FIRST_ID = 5001

function readLine(line: string, id: number, category: string): GoodsSeed {
  const [subCategory, brand, name, subTitle, picture, price, specText, notes = ''] = line
    .split('|')
    .map((cell) => cell.trim()) as [string, string, string, string, string, string, string, string?]
  const [drawing = '', colour = '#d8c7ab'] = picture.split(' ')
  const note = new Map(notes.split(' ').map((one) => [one.split('=')[0], one.split('=')[1]]))

  const specs = specText.split(';').map((spec) => {
    const [specName = '', options = ''] = spec.split(':')
    return {
      name: specName,
      options: options.split(',').map((option) => {
        // "16+512G" is one name, "5kg+65" costs 65 more.
        const [, text = option, extra = 0] = /^(.*\D)\+(\d+)$/.exec(option) ?? []
        return { name: text, extraFen: yuanToFen(Number(extra)) }
      }),
    }
  })
  const coloured = specs.find(({ options }) => options.every((option) => colourOf(option.name)))

  return {
    id: String(id),
    category,
    subCategory,
    brand,
    name,
    subTitle,
    drawing,
    colour,
    priceFen: yuanToFen(Number(price)),
    specs,
    colours: coloured && {
      spec: coloured.name,
      byOption: new Map(coloured.options.map((option) => [option.name, colourOf(option.name) ?? colour])),
    },
    venueId: note.get('venue'),
    perLimit: Number(note.get('limit') ?? 0),
    soldOut: note.has('soldout'),
    membershipDays: Number(note.get('days') ?? 0),
  }
}

const readTable = (table: string, firstId: number, category: string) =>
  table
    .trim()
    .split('\n')
    .map((line, index) => readLine(line, firstId + index, category))

export const categories = Object.keys(products)

export const goodsSeeds: GoodsSeed[] = [
  ...Object.entries(products).flatMap(([category, table], index) =>
    readTable(table, FIRST_ID + index * 100, category),
  ),
  ...readTable(privileges, 9001, ''),
]

export const goodsSeed = (id: string) => goodsSeeds.find((seed) => seed.id === id)
