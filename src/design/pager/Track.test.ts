import { describe, expect, it } from 'vitest'
import { Track } from './Track'

const list = (text: string, index: number) => ({
  count: text.length,
  index,
  keyOf: (at: number) => text[at]!,
})

describe('a list that changes', () => {
  it.each([
    ['grows at its end', 'abcdef', { index: 2, place: 2, hasNews: false }],
    ['grows in front', 'xyabc', { index: 4, place: 4, hasNews: true }],
    ['loses what came before', 'bc', { index: 1, place: 1, hasNews: true }],
    ['loses the page in view', 'ab', { index: 1, place: 1, hasNews: true }],
  ])('%s', (_, after, expected) => {
    const track = new Track(list('abc', 2))
    track.adopt(list(after, 2))
    const { index, place, hasNews } = track
    expect({ index, place, hasNews }).toEqual(expected)
  })

  it('moves nothing under a finger, and has room in front again once it rests', () => {
    const track = new Track(list('abc', 0))
    track.takeStep()
    track.follow(1.2)
    track.adopt(list('xyabc', 0))
    expect([track.index, track.place, track.takeStep()]).toEqual([3, 1, null])
    track.rest()
    expect([track.index, track.place, track.takeStep()]).toEqual([3, 3, { from: 0 }])
  })
})

it('slides to the page beside it, and is at any other at once', () => {
  const track = new Track({ count: 9, index: 0 })
  const steps = [1, 0, 5].map((index) => {
    track.adopt({ count: 9, index })
    return track.takeStep()
  })
  expect(steps).toEqual([{ from: 1 }, { from: -1 }, { from: 0 }])
})

it('stays where a finger has brought it if its owner wants no other page', () => {
  const track = new Track({ count: 9, index: 0 })
  track.takeStep()
  track.follow(1)
  track.rest()
  track.adopt({ count: 9, index: 0 })
  expect([track.index, track.takeStep()]).toEqual([1, null])
})

it.each([2, 3])('goes on and on through %i endless pages', (count) => {
  const track = new Track({ count, index: 0, isEndless: true })
  for (let turn = 1; turn < 500; turn++) {
    track.adopt({ count, index: turn % count, isEndless: true })
    expect(track.at).toBe(turn)
    expect(track.place).toBeGreaterThan(0)
    expect(track.place).toBeLessThan(track.places - 1)
  }
})

it('draws nothing new while a finger takes it to a neighbour, but as soon as that rests or is held', () => {
  const feed = new Track({ count: 9, index: 4 })
  feed.follow(4.8)
  const moving = feed.drawn
  feed.rest()
  const resting = feed.drawn
  feed.follow(6)
  feed.hold()
  expect([moving, resting, feed.drawn]).toEqual([
    [3, 4, 5],
    [4, 5, 6],
    [5, 6, 7],
  ])
})

it('comes to the next page in steps, and may stop beyond it only once a finger holds the pages', () => {
  const feed = new Track({ count: 9, index: 4 })
  feed.follow(4.8)
  const state = () => [feed.live, feed.drawn, feed.stops]
  const states = [state()]
  while (feed.approach()) states.push(state())
  feed.hold()
  states.push(state())
  expect(states).toEqual([
    [4, [3, 4, 5], [3, 4, 5]],
    [5, [3, 4, 5], [3, 4, 5]],
    [5, [4, 5, 6], [3, 4, 5]],
    [5, [4, 5, 6], [4, 5, 6]],
  ])
})

it('shows the next page in the view of the one that has gone, and leaves the others where they are', () => {
  const pages = { ...list('abcdefgh', 2), reuses: true }
  const feed = new Track(pages)
  const shown = () => feed.views.map(({ key, page }) => `${key}${pages.keyOf(page)}`)
  const turns = [shown()]
  for (const place of [3, 4, 3]) {
    feed.follow(place)
    feed.rest()
    turns.push(shown())
  }
  expect(turns).toEqual([
    ['0b', '1c', '2d'],
    ['0e', '1c', '2d'],
    ['0e', '1f', '2d'],
    ['0e', '1c', '2d'],
  ])
})

it('draws the neighbours and no more, or keeps what has been seen', () => {
  const feed = new Track({ count: 9, index: 4 })
  feed.follow(6)
  const tabs = new Track({ count: 9, index: 4, keeps: true })
  tabs.follow(4.5)
  expect([feed.drawn, tabs.drawn]).toEqual([
    [5, 6, 7],
    [4, 5],
  ])
})
