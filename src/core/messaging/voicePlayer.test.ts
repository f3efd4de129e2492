import { beforeEach, expect, it, vi } from 'vitest'
import { phoneLine } from '@/platform/lifecycle/phoneLine'
import { voicePlayer } from './voicePlayer'

/** Every sound that was made, with the addresses that it was given. */
let sounds: Sound[]

/** A browser's sound without a loudspeaker. An address with "gone" in it can't be played. */
class Sound extends EventTarget {
  readonly played: string[] = []
  paused = true
  src = ''

  constructor() {
    super()
    sounds.push(this)
  }

  async play() {
    await null
    if (!this.src) throw new DOMException('', 'AbortError')
    if (this.src.includes('gone')) throw new DOMException('', 'NotSupportedError')
    this.played.push(this.src)
    this.paused = false
    this.dispatchEvent(new Event('playing'))
  }

  pause() {
    this.paused = true
    this.dispatchEvent(new Event('pause'))
  }

  removeAttribute() {
    this.src = ''
  }

  load() {}
}

beforeEach(() => {
  sounds = []
  vi.stubGlobal('Audio', Sound)
  return () => voicePlayer.stopAllPlaying()
})
const heard = () => sounds.filter(({ paused }) => !paused).map(({ src }) => src)

it('plays one voice at a time, however quickly they are tapped, and stops it with a second tap', async () => {
  voicePlayer.toggle('a', '/a.wav')
  voicePlayer.toggle('b', '/b.wav')
  await vi.waitFor(() => expect(heard()).toEqual(['/b.wav']))
  expect(voicePlayer.playingId).toBe('b')
  voicePlayer.toggle('c', '/c.wav')
  await vi.waitFor(() => expect(heard()).toEqual(['/c.wav']))
  voicePlayer.toggle('c', '/c.wav')
  expect([heard(), voicePlayer.hasPlaying]).toEqual([[], false])
})

it.each([
  ['a call or meeting begins', (signal: AbortSignal) => phoneLine.take(signal)],
  ['the user records something', (signal: AbortSignal) => phoneLine.record(signal)],
])('falls silent when %s', async (_, begin) => {
  voicePlayer.toggle('a', '/a.wav')
  await vi.waitFor(() => expect(heard()).toEqual(['/a.wav']))
  const life = new AbortController()
  begin(life.signal)
  expect(heard()).toEqual([])
  life.abort()
})

it('is free again when a voice has ended', async () => {
  const isOver = voicePlayer.playVoice('a', '/a.wav')
  await vi.waitFor(() => expect(heard()).toEqual(['/a.wav']))
  sounds[0]!.dispatchEvent(new Event('ended'))
  await isOver
  expect(voicePlayer.hasPlaying).toBe(false)
})

it.each([
  [['', '/gone.wav', undefined, '/copy.wav', '/more.wav'], ['/copy.wav']],
  [['/gone.wav'], []],
  [[], []],
])('plays of %j what is there', async (sources, played) => {
  const isOver = voicePlayer.playVoice('a', ...sources)
  if (played.length) await vi.waitFor(() => expect(heard()).toEqual(played))
  else await isOver
  expect(voicePlayer.hasPlaying).toBe(played.length > 0)
  expect(sounds[0]!.played).toEqual(played)
})
