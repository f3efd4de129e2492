import { beforeEach, expect, it, vi } from 'vitest'
import { localFiles } from '@/platform/files'
import { messageSchema } from '@/platform/im_engine/records'
import { VideoPreloads } from './videoPreloads'

let preloads: VideoPreloads
/** The addresses that have been loaded, or are being loaded. */
let loaded: string[]

/** Stands in for the browser's video, without a network. An address with "slow" in it never gets ready. */
class Video extends EventTarget {
  playsInline = false
  private address = ''

  get src() {
    return this.address
  }

  set src(address: string) {
    this.address = address
    loaded.push(address.split('/').at(-1)!)
    if (!address.includes('slow')) queueMicrotask(() => this.dispatchEvent(new Event('loadeddata')))
  }

  removeAttribute() {
    loaded = loaded.filter((name) => name !== this.address.split('/').at(-1))
  }

  pause() {}
  load() {}
}

beforeEach(() => {
  preloads = new VideoPreloads()
  loaded = []
  vi.stubGlobal('document', { createElement: () => new Video() })
  vi.useFakeTimers()
  return () => {
    preloads.dropAll()
    vi.useRealTimers()
  }
})

const preload = (name: string, videoPath = '') =>
  preloads.load(
    messageSchema.parse({ clientMsgID: name, videoElem: { videoUrl: name && `/object/${name}`, videoPath } }),
  )

it('keeps the three newest videos ready, and hands each on once', async () => {
  for (const name of ['a', 'b', 'b', 'c', 'd']) await preload(name)
  expect(loaded).toEqual(['b', 'c', 'd'])
  expect(preloads.take('a')).toBeUndefined()
  expect(preloads.take('b')?.phase).toBe('ready')
  expect(preloads.take('b')).toBeUndefined()
  preloads.dropAll()
  expect(loaded).toEqual(['b'])
})

it('fetches neither what is on this phone nor what has no address', async () => {
  await preload('a', localFiles.pathOf(new File([], 'a.mp4')))
  await preload('')
  expect(loaded).toEqual([])
})

it('stops after two videos that were not ready in time', async () => {
  for (const [name, ms] of [
    ['slow1', 8000],
    ['slow2', 5000],
  ] as const) {
    const isDone = preload(name)
    await vi.advanceTimersByTimeAsync(ms - 100)
    expect([loaded, preloads.take(name)]).toEqual([[name], undefined])
    await vi.advanceTimersByTimeAsync(200)
    await isDone
    expect(loaded).toEqual([])
  }
  await preload('a')
  expect(loaded).toEqual([])
})
