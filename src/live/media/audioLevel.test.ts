import { expect, it } from 'vitest'
import { audioLevel } from './audioLevel'

const heard = { type: 'inbound-rtp', kind: 'audio' }

it.each<[string, object[], number]>([
  ['a part of the loudest', [{ ...heard, audioLevel: 0.5 }], 63.5],
  ['a count up to 127', [{ ...heard, audioLevel: 64 }], 64],
  ['too much', [{ ...heard, audioLevel: 300 }], 127],
  [
    'the loudest of several, but no picture',
    [
      { ...heard, audioLevel: 0.1 },
      { ...heard, audioLevel: 0.2 },
      { ...heard, kind: 'video', audioLevel: 1 },
    ],
    25.4,
  ],
  ['nothing', [{ type: 'transport' }], 0],
])('reads %s', (_, reports, level) => {
  const stats = new Map(reports.map((report, at) => [String(at), report]))
  expect(audioLevel(stats as unknown as RTCStatsReport, ['inbound-rtp'])).toBeCloseTo(level)
})

it('knows nothing of the own level in Firefox, whose reports lack it', () => {
  const stats = new Map([['a', { type: 'media-source', kind: 'audio' }]])
  expect(audioLevel(stats as unknown as RTCStatsReport, ['outbound-rtp', 'media-source'])).toBeUndefined()
})

it('finds the own level where Chromium has it', () => {
  const stats = new Map<string, object>([
    ['a', { type: 'outbound-rtp', kind: 'audio' }],
    ['b', { type: 'media-source', kind: 'audio', audioLevel: 1 }],
  ])
  expect(audioLevel(stats as unknown as RTCStatsReport, ['outbound-rtp', 'media-source'])).toBe(127)
})
