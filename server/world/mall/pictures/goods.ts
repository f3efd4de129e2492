import { chance } from '../chance'
import { type GoodsSeed, goodsSeed, goodsSeeds } from '../seeds/goods'
import { drawings, hangs } from './drawings/all'
import { mix, Pen } from './Pen'
import { scene, wallOf } from './scene'

export const coloursOf = ({ colours, colour }: GoodsSeed) => [...(colours?.byOption.values() ?? [colour])]

/** A picture of its own inside another: `drawn` in a square of 400, shown where and how large one likes. */
export const inset = (pen: Pen, drawn: string, x = 0, y = 0, size = 400, view = '0 0 400 400') =>
  `<svg x="${x}" y="${y}" width="${size}" height="${size}" viewBox="${view}">${pen.definitions}${drawn}</svg>`

/** Drawn twice as large as it counts, for sharp screens, and without decimals that nobody sees. */
export const document = (width: number, height: number, drawn: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width * 2}" height="${height * 2}" viewBox="0 0 ${width} ${height}">${drawn.replace(/\d+\.\d{3,}/g, (number) => String(+(+number).toFixed(2)))}</svg>`

/** The thing alone, without a room around it. */
export function figure(seed: GoodsSeed, option: number, x: number, y: number, size: number): string {
  const colours = coloursOf(seed)
  const pen = new Pen(colours[option % colours.length]!, `${seed.id}-${option}-${x}`)
  return inset(pen, drawings[seed.drawing]?.(pen) ?? '', x, y, size)
}

/**
 * The pictures of a product: 1 and 2 in different rooms, 3 from near, 4 in all its colours. `option` chooses the
 * colour.
 */
export function goodsPicture(id: string, option: number, view: number): string | undefined {
  const seed = goodsSeed(id)
  if (!seed) return
  const colours = coloursOf(seed)
  const pen = new Pen(colours[option] ?? colours[0]!)
  const room = scene(pen, `${id} ${view}`, { floor: !hangs(seed.drawing) })
  const thing = drawings[seed.drawing]?.(pen) ?? ''
  if (view === 3)
    return document(
      400,
      400,
      inset(pen, room + thing, 0, 0, 400, hangs(seed.drawing) ? '92 70 216 216' : '96 130 208 208'),
    )
  if (view === 4 && colours.length > 1) {
    const places = [
      [0, 0],
      [200, 0],
      [0, 200],
      [200, 200],
    ] as const
    const all = places.map(([x, y], index) => figure(seed, index, x + 10, y + 10, 180)).join('')
    return document(400, 400, inset(pen, room) + all)
  }
  return document(400, 400, inset(pen, room + thing))
}

/** One thing stands for its whole category. */
export function categoryPicture(name: string): string | undefined {
  const seeds = goodsSeeds.filter(({ category, subCategory }) => category === name || subCategory === name)
  const seed = seeds[Math.floor(chance(name) * seeds.length)]
  if (!seed) return
  const option = Math.floor(chance(`colour ${name}`) * coloursOf(seed).length)
  const pen = new Pen(coloursOf(seed)[option]!)
  const ground = pen.box(0, 0, 400, 400, 0, mix(wallOf(name), pen.colour, 0.18))
  return document(200, 200, inset(pen, ground, 0, 0, 200) + figure(seed, option, 6, 2, 188))
}
