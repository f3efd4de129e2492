import '@tests/application'
import { FakeVideo } from '@tests/FakeVideo'
import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { when } from '@tests/when'
import { beforeEach, expect, it, vi } from 'vitest'
import { LoginSession } from '@/core/session/LoginSession'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { px } from '@/platform/screen/px'
import { DramaDetailController } from '../detail/DramaDetailController'
import { DramaController } from './DramaController'

beforeEach(() => {
  FakeVideo.made = []
  vi.stubGlobal('document', { createElement: () => new FakeVideo(), querySelectorAll: () => [] })
  vi.stubGlobal('Image', class {})
  return () => {
    lifecycle.isInFront = true
  }
})

async function open() {
  const feed = await openPage(DramaController, '/drama/list')
  await when(() => feed.feed.isLoaded && nav.stack.every(({ phase }) => phase === 'open'))
  return feed
}
const MIDDLE = px(180)
const touch = (feed: DramaController) =>
  feed.touchesOf(feed.feed.items[feed.currentIndex]!, {} as HTMLElement)
const tap = (feed: DramaController, x = MIDDLE) => touch(feed).onTap?.({ x, y: 0 })

it('plays the episode in view, again from its beginning at its end, and has the next ones in time', async () => {
  await signIn()
  const feed = await open()
  const { items } = feed.feed
  const { playing } = FakeVideo
  expect(playing?.src).toBe(items[0]!.videoUrl)
  playing!.to(playing!.duration)
  expect(FakeVideo.playing).toBe(playing)

  feed.turnTo(2)
  await Promise.resolve()
  expect(feed.reel.current!.isPaused).toBe(false)

  FakeVideo.playing!.to(7)
  feed.turnTo(3)
  feed.turnTo(2)
  expect(FakeVideo.playing!.currentTime).toBe(7)

  feed.turnTo(5)
  expect(feed.feed.state).toBe('idle')
  feed.turnTo(6)
  await when(() => feed.feed.state === 'idle')
  expect(feed.feed.items).toHaveLength(20)
  expect(FakeVideo.playing?.src).toBe(items[6]!.videoUrl)

  feed.reel.setSpeed(2)
  feed.turnTo(7)
  expect(FakeVideo.playing?.playbackRate).toBe(1)

  lifecycle.isInFront = false
  expect(FakeVideo.playing).toBeUndefined()
})

it('offers the membership once by itself and at every tap, until somebody is a member', async () => {
  await signIn('1002')
  const feed = await open()
  await when(() => nav.top?.kind === 'sheet')
  nav.back()
  feed.turnTo(8)
  expect(nav.top?.name).toBe('/drama/list')
  tap(feed)
  expect(nav.top?.kind).toBe('sheet')
  expect(feed.feed.state).toBe('idle')
  expect(FakeVideo.made).toEqual([])

  server.world.members.join('1002', 30)
  await find(LoginSession).updateMemberInfo()
  nav.back()
  expect(FakeVideo.playing).toBeUndefined()
  tap(feed)
  expect(FakeVideo.playing?.src).toBe(feed.feed.items[8]!.videoUrl)
})

it('pauses with a tap in the middle alone, and asks again for what is missing at its end', async () => {
  await signIn()
  const feed = await open()
  tap(feed, 10)
  expect(feed.reel.current!.isPaused).toBe(false)
  tap(feed)
  expect(feed.reel.current!.isPaused).toBe(true)

  server.switches.fail('/api/app/drama/info/page', { times: 1 })
  feed.turnTo(9)
  await when(() => feed.feed.state === 'failed')
  touch(feed).onFlick?.(-1)
  await when(() => feed.feed.items.length === 20)
})

it('shows the same likes as the drama’s own page', async () => {
  await signIn()
  const feed = await open()
  const episode = feed.feed.items[0]!
  const { liked } = feed.marks.of(episode)
  feed.openDrama(episode)
  await when(() => nav.top?.name === '/drama/detail')
  await nav.top!.content!.load()
  const drama = nav.top!.scope.find(DramaDetailController)
  await when(() => drama.list.value !== null)
  await drama.marks.toggle(drama.episodes[0]!, 'liked')
  expect(feed.marks.of(episode).liked).toBe(!liked)
})

it.each<[string, (feed: DramaController) => unknown]>([
  [
    'a new drama has come out between two pages',
    () => {
      const { all } = server.world.dramas
      all.unshift({ ...all[0]!, id: 'd0' })
    },
  ],
  [
    'the server answers the same ones the other way round',
    ({ feed }) => {
      const list = feed.items.toReversed()
      server.switches.change('/api/app/drama/info/page', () => ({ list }))
    },
  ],
])('shows no episode beside or around itself when %s', async (_, change) => {
  await signIn()
  const feed = await open()
  change(feed)
  feed.turnTo(6)
  await when(() => feed.feed.items.length > 10)
  const ids = feed.feed.items.map(({ id }) => id)
  expect(ids.filter((id, at) => id === ids[at + 1] || id === ids[at + 2])).toEqual([])
})
