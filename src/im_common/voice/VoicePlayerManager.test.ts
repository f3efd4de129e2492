import { beforeEach, expect, it, vi } from 'vitest'
import { VoicePlayerManager } from './VoicePlayerManager'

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
  return () => VoicePlayerManager.stopAllPlaying()
})
const heard = () => sounds.filter(({ paused }) => !paused).map(({ src }) => src)

it('plays one voice at a time, however quickly they are tapped, and stops it with a second tap', async () => {
  VoicePlayerManager.toggle('a', '/a.wav')
  VoicePlayerManager.toggle('b', '/b.wav')
  await vi.waitFor(() => expect(heard()).toEqual(['/b.wav']))
  expect(VoicePlayerManager.playingId).toBe('b')
  VoicePlayerManager.toggle('c', '/c.wav')
  await vi.waitFor(() => expect(heard()).toEqual(['/c.wav']))
  VoicePlayerManager.toggle('c', '/c.wav')
  expect([heard(), VoicePlayerManager.hasPlaying]).toEqual([[], false])
})

it('is free again when a voice has ended', async () => {
  const isOver = VoicePlayerManager.playVoice('a', '/a.wav')
  await vi.waitFor(() => expect(heard()).toEqual(['/a.wav']))
  sounds[0]!.dispatchEvent(new Event('ended'))
  await isOver
  expect(VoicePlayerManager.hasPlaying).toBe(false)
})

it.each([
  [['', '/gone.wav', undefined, '/copy.wav', '/more.wav'], ['/copy.wav']],
  [['/gone.wav'], []],
  [[], []],
])('plays of %j what is there', async (sources, played) => {
  const isOver = VoicePlayerManager.playVoice('a', ...sources)
  if (played.length) await vi.waitFor(() => expect(heard()).toEqual(played))
  else await isOver
  expect(VoicePlayerManager.hasPlaying).toBe(played.length > 0)
  expect(sounds[0]!.played).toEqual(played)
})
