import { expect, it } from 'vitest'
import * as z from 'zod/mini'
import { TranscriptionSegment } from '@/api/records/meeting/TranscriptionSegment'
import { sentenceAt, sentenceOf } from './Sentence'

const START = Date.parse('2026-03-05T09:07')
const said = (timestamp: number) => sentenceOf(z.parse(TranscriptionSegment, { timestamp }), START)

it.each([
  ['the moment', START + 5000],
  ['the place in the recording', 5000],
])('knows place and time of a sentence by %s', (_, timestamp) => {
  expect(said(timestamp)).toMatchObject({ positionMs: 5000, saidAt: START + 5000 })
})

it.each([
  [-1, [0, 5000, 9000], -1],
  [0, [0, 5000, 9000], 0],
  [4999, [0, 5000, 9000], 0],
  [5000, [0, 5000, 9000], 1],
  [20_000, [0, 5000, 9000], 2],
  [5000, [0, 5000, 5000, 9000], 2],
  [5000, [], -1],
])('at %i ms of %j the one at %i is heard', (position, starts, index) => {
  expect(sentenceAt(position, starts.map(said))).toBe(index)
})
