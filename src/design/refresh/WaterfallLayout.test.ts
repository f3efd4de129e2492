import { expect, it } from 'vitest'
import { WaterfallLayout } from './WaterfallLayout'

const measured = (layout: WaterfallLayout<string>) =>
  layout.tiles.map(({ item, column, top }) => `${item} ${column} ${top}`)

it('puts each tile under the shorter column and keeps it there as more follow', () => {
  const layout = new WaterfallLayout<string>(2, () => 10)
  layout.setItems(['a', 'b', 'c', 'd'])
  layout.measure(
    new Map([
      [0, 100],
      [1, 40],
      [2, 40],
      [3, 60],
    ]),
  )
  const places = ['a 0 0', 'b 1 0', 'c 1 50', 'd 1 100']
  expect(measured(layout)).toEqual(places)
  expect(layout.height).toBe(160)

  layout.setItems(['a', 'b', 'c', 'd', 'e'])
  expect(measured(layout)).toEqual([...places, 'e 0 110'])
})

it('tells which tiles are near the screen', () => {
  const layout = new WaterfallLayout<string>(2, () => 0)
  layout.setItems(Array.from({ length: 1000 }, (_, i) => String(i)))
  layout.measure(new Map(layout.tiles.map((_, i) => [i, 100])))
  expect(layout.between(-50, 150)).toEqual([0, 4])
  expect(layout.between(10_000, 10_250)).toEqual([200, 206])
  expect(layout.between(90_000, 90_100)).toEqual([1000, 1000])
})

it('takes another item for another tile', () => {
  const layout = new WaterfallLayout<string>(2, () => 0)
  layout.setItems(['a', 'b', 'c'])
  const [a, b] = layout.tiles
  layout.setItems(['a', 'x'])
  expect(layout.tiles[0]).toBe(a)
  expect(layout.tiles[1]?.key).not.toBe(b?.key)
  layout.setItems([])
  expect(layout.height).toBe(0)
})
