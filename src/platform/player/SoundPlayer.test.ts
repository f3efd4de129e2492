import { FakeVideo } from '@tests/FakeVideo'
import { expect, it, vi } from 'vitest'
import { SoundPlayer } from './SoundPlayer'

it('lets an iPhone play on while a short sound rings, but not while a film loses its sound by it', async () => {
  const audioSession = { type: 'auto' }
  vi.stubGlobal('navigator', { audioSession })
  const [ring, film] = [new FakeVideo(), new FakeVideo()]
  const [short, long] = [ring, film].map((video) => new SoundPlayer(video as unknown as HTMLMediaElement))
  const typeDuring = async () => {
    const ringing = short!.openBriefly('ring.mp3')
    await vi.waitUntil(() => short!.isPlaying)
    const { type } = audioSession
    ring.to(ring.duration)
    await ringing
    return [type, audioSession.type]
  }
  expect(await typeDuring()).toEqual(['transient', 'auto'])
  await long!.open('film.mp4')
  expect(await typeDuring()).toEqual(['auto', 'auto'])
})
