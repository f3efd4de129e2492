import '@tests/application'
import { FakeVideo } from '@tests/FakeVideo'
import { openPage, reloadPage, topPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { when } from '@tests/when'
import { beforeEach, expect, it, vi } from 'vitest'
import { Apis } from '@/api/Apis'
import { Episode } from '@/api/records/drama/Episode'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { nav } from '@/platform/navigation'
import { preferences } from '@/platform/preferences/preferences'
import { DramaDetailController } from './DramaDetailController'
import { DramaProgress } from './DramaProgress'

beforeEach(async () => {
  FakeVideo.made = []
  vi.stubGlobal('document', { createElement: () => new FakeVideo(), querySelectorAll: () => [] })
  vi.stubGlobal('Image', class {})
  await signIn('1002')
  return () => {
    lifecycle.isInFront = true
  }
})

const counts = { viewCount: 0, shareCount: 0, likeCount: 0, collectCount: 0, commentCount: 0 }
const bare = { title: '', coverUrl: '', videoUrl: '/media/samples/snow.mp4', ...counts }

async function open(id: string, more = {}) {
  const episodes = await Apis.dramaInfoListV2({ dramaId: id.split('-')[0]! })
  const episode = episodes.find((one) => one.id === id)!
  const drama = await openPage(DramaDetailController, '/drama/detail', { videoInfo: episode, ...more })
  await when(() => drama.list.value !== null)
  return drama
}
const history = async () =>
  (await Apis.dramaInfoDramaViewListV1({ page: 1, size: 10 })).list.map(({ id }) => id)

it('goes on where somebody left the drama, and knows which episodes they have seen', async () => {
  let drama = await open('d6-3')
  expect(drama.episode.id).toBe('d6-3')
  drama.turnTo(3)
  drama.turnTo(4)
  FakeVideo.playing!.to(12.3456)
  nav.back()
  await vi.waitFor(async () => expect(await history()).toEqual(['d6-5']))

  drama = await open('d6-1')
  expect(drama.episode.id).toBe('d6-5')
  expect(FakeVideo.playing!.currentTime).toBe(12.346)
  expect(drama.watched).toEqual([3, 4])
  drama.turnTo(3)
  drama.turnTo(4)
  expect(FakeVideo.playing!.currentTime).toBe(0)
  nav.back()
  // The user has gone on watching on another phone, and the server knows it.
  drama = await open('d6-9', { isPlace: true })
  expect(drama.episode.id).toBe('d6-9')
  drama.turnTo(9)
  // The place is saved whenever the application goes to the background.
  lifecycle.isInFront = false
  drama = await reloadPage(DramaDetailController)
  await when(() => drama.list.value !== null)
  expect(drama.episode.id).toBe('d6-10')
})

it('opens again what another version of the application has left open', async () => {
  const [videoInfo] = await Apis.dramaInfoListV2({ dramaId: 'd6' })
  const args = JSON.parse(JSON.stringify({ videoInfo }))
  nav.restore([{ name: '/' }, { name: '/drama/detail', args, person: '1002' }])
  expect((await topPage(DramaDetailController)).episode.id).toBe('d6-1')
})

it('begins where each user left off, also on a phone that somebody else has used', async () => {
  let drama = await open('d6-1')
  drama.turnTo(3)
  FakeVideo.playing!.to(5)
  nav.back()
  // A guest who signs in is still the same person.
  await signIn('1002')
  drama = await open('d6-1')
  expect([drama.episode.id, drama.watched]).toEqual(['d6-4', [3]])
  nav.back()
  await signIn('1001')
  drama = await open('d6-1')
  expect([drama.episode.id, drama.watched]).toEqual(['d6-1', []])
  drama.turnTo(1)
  FakeVideo.playing!.to(5)
  nav.back()
  drama = await open('d6-1')
  expect([drama.episode.id, drama.watched]).toEqual(['d6-2', [1]])
})

it('remembers the last 200 dramas', () => {
  const places = () =>
    Array.from({ length: 202 }, (_, at) => preferences.get(`drama_progress_many-${at}`) !== undefined)
  for (let at = 0; at < 202; at++) {
    // The very first one is watched now and then.
    new DramaProgress('many-0').leave('1', 0)
    new DramaProgress(`many-${at}`).leave('1', 0)
  }
  expect(places().flatMap((isKept, at) => (isKept ? [] : at))).toEqual([1, 2])
})

it('keeps the former place when an episode never begins', async () => {
  const place = { videoId: 'd6-7', position: 5000 }
  preferences.set('drama_progress_d6', place)
  const [episode] = await Apis.dramaInfoListV2({ dramaId: 'd6' })
  server.switches.fail('/api/app/drama/info/listV2')
  const drama = await openPage(DramaDetailController, '/drama/detail', { videoInfo: episode! })
  await when(() => drama.list.failure !== null)
  nav.back()
  expect(preferences.get('drama_progress_d6')).toEqual(place)
  expect(await history()).toEqual([])
})

it('has three films at hand however many were seen, and none while nobody watches', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  try {
    const drama = await open('d6-1')
    for (let index = 1; index <= 20; index++) drama.turnTo(index)
    await vi.waitFor(() => expect(FakeVideo.loaded).toHaveLength(3))
    expect(FakeVideo.made.length).toBeLessThanOrEqual(4)
    FakeVideo.playing!.to(8)

    lifecycle.isInFront = false
    expect(FakeVideo.playing).toBeUndefined()
    vi.advanceTimersByTime(1000)
    expect(FakeVideo.loaded).toEqual([])
    lifecycle.isInFront = true
    expect(drama.reel.current).toMatchObject({ isPaused: true, positionMs: 8000 })
    // Its own picture shows, not the cover.
    await vi.waitFor(() => expect(drama.reel.current!.isShown).toBe(true))
  } finally {
    vi.useRealTimers()
  }
})

it('stays silent when somebody taps a paused film and leaves at once', async () => {
  const drama = await open('d6-1')
  drama.reel.current!.pause()
  const { onTap } = drama.touchesOf(drama.episode, {} as HTMLElement)
  nav.back()
  onTap?.({ x: 0, y: 0 })
  expect(FakeVideo.playing).toBeUndefined()
})

it('starts silently where the application has gone to the background meanwhile', async () => {
  const release = server.switches.hold('/api/app/drama/info/listV2')
  const episode = Episode.parse({ ...bare, id: 'd7-2', dramaId: 'd7' })
  const drama = await openPage(DramaDetailController, '/drama/detail', { videoInfo: episode })
  lifecycle.isInFront = false
  release()
  await when(() => drama.list.value !== null)
  expect(FakeVideo.playing).toBeUndefined()
  lifecycle.isInFront = true
  expect(drama.episode.id).toBe('d7-2')
  expect(drama.reel.current?.isPaused).toBe(true)
})

it('goes on with the next episode at an episode’s end, and stays after the last', async () => {
  const drama = await open('d7-2')
  FakeVideo.playing!.to(32)
  expect(drama.episode.id).toBe('d7-3')
  FakeVideo.playing!.to(32)
  expect(drama.episode.id).toBe('d7-3')
  expect(FakeVideo.playing).toBeUndefined()
  expect(drama.reel.current!.isPaused).toBe(true)
  drama.reel.current!.toggle()
  expect(FakeVideo.playing).toBeDefined()
})

it('likes and collects at the same time, each as the server answers it', async () => {
  const drama = await open('d7-1')
  const { marks, episode } = drama
  const { collectCount } = marks.of(episode)
  const release = server.switches.hold('/api/app/drama/info/like')
  const liking = marks.toggle(episode, 'liked')
  server.switches.fail('/api/app/drama/info/like')
  await marks.toggle(episode, 'collected')
  expect(marks.of(episode)).toMatchObject({ liked: true, collected: true })
  release()
  await liking
  expect(marks.of(episode)).toMatchObject({
    liked: false,
    collected: true,
    collectCount: collectCount + 1,
  })
})

it('shows a like at once, and takes it back when the server refuses', async () => {
  const drama = await open('d7-1')
  const shown = () => drama.marks.of(drama.episode)
  const { likeCount } = shown()
  await drama.marks.toggle(drama.episode, 'liked')
  expect(shown()).toMatchObject({ liked: true, likeCount: likeCount + 1 })
  server.switches.fail('/api/app/drama/info/like')
  const answer = drama.marks.toggle(drama.episode, 'liked')
  expect(shown()).toMatchObject({ liked: false, likeCount })
  await answer
  expect(shown()).toMatchObject({ liked: true, likeCount: likeCount + 1 })
})
