import { flick } from '@tests/flick'
import type { Page } from 'playwright-core'
import { type Bench, type Measure, median, type Row } from './Bench'

/** Somebody new: other measurements give people tens of thousands of messages, which each new phone of theirs copies. */
const VIEWER = '小川'
const DRAMA = { id: 'd3', name: '宫墙外的月亮', episodes: 200 }
const FLICKS = 20
/** One run drops twice as many frames as the next. So each page is measured so many times, in turn with the bare one. */
const RUNS = 3
const [FEW, MANY] = [10, 100]
/** On a fast network the next film should move within this time. */
const GOAL_MS = 300
/** Films and texts may drop so many times the frames of a bare page of films. */
const GOAL_DROPPED = 1.5
const FRAME_MS = 1000 / 60
/** A film that doesn't move at all counts with this time. */
const LONGEST_MS = 3000

/**
 * A list of films with only the browser's own scrolling, for comparison. Each has an address of its own, as episodes
 * have: the browser would show the same film again without loading it.
 */
async function openSimplest({ openPage }: Bench): Promise<Page> {
  const page = await openPage()
  await page.goto('/simplest')
  await page.evaluate((count) => {
    const films = ['palace', 'rain', 'lantern', 'rooftop', 'snow', 'train']
    const page = (at: number) =>
      `<video style="height:100vh;width:100%;scroll-snap-align:start;scroll-snap-stop:always" playsinline
        preload="${at < 6 ? 'auto' : 'none'}" src="/media/samples/${films[at % films.length]}.mp4?at=${at}"></video>`
    document.body.style.margin = '0'
    document.body.innerHTML = `<div style="height:100vh;overflow:auto;scroll-snap-type:y mandatory">${Array.from(
      { length: count },
      (_, at) => page(at),
    ).join('')}</div>`
    const observer = new IntersectionObserver(
      (entries) => {
        for (const { target, isIntersecting } of entries) {
          const video = target as HTMLVideoElement
          if (isIntersecting) void video.play()
          else video.pause()
        }
      },
      { threshold: 0.5 },
    )
    for (const video of document.querySelectorAll('video')) observer.observe(video)
  }, FLICKS + 2)
  await page.touchscreen.tap(180, 300)
  return page
}

async function openDrama({ openPage }: Bench): Promise<Page> {
  const page = await openPage(VIEWER)
  await page.goto('/user/drama')
  await page.getByText(DRAMA.name).tap()
  await page.getByRole('button', { name: /选集/ }).waitFor()
  await page.waitForFunction(isPlaying)
  return page
}

async function openFeed({ openPage }: Bench): Promise<Page> {
  const page = await openPage(VIEWER)
  await page.goto('/drama/list', { waitUntil: 'networkidle' })
  // Without a tap the browser plays no film.
  await page.touchscreen.tap(180, 300)
  await page.waitForFunction(isPlaying)
  return page
}

/** The time from the moment when the finger leaves the screen until the next film moves. */
async function untilItMoves(page: Page): Promise<number> {
  const time = page.evaluate(
    (longest) =>
      new Promise<number>((resolve) => {
        let [released, moved] = [0, 0]
        // On a busy page the event of the film may arrive before that of the finger.
        const look = () => released && moved && resolve(moved - released)
        const once = { capture: true, once: true }
        const onEnd = ({ timeStamp }: Event) => {
          released = timeStamp
          look()
        }
        const onPlaying = ({ target }: Event) =>
          (target as HTMLVideoElement).requestVideoFrameCallback((now) => {
            moved = now
            look()
          })
        addEventListener('touchend', onEnd, once)
        addEventListener('playing', onPlaying, once)
        setTimeout(() => resolve(longest), longest)
      }),
    LONGEST_MS,
  )
  await flick(page, -200)
  return time
}

interface Run {
  first: number
  dropped: number
}

const medianOf = (runs: Run[]): Run => ({
  first: median(runs.map(({ first }) => first)),
  dropped: median(runs.map(({ dropped }) => dropped)),
})

async function flicks(page: Page): Promise<Run> {
  const frames = page.evaluate(
    (ms) =>
      new Promise<number[]>((resolve) => {
        const times: number[] = []
        const start = performance.now()
        const frame = (now: number) => {
          times.push(now)
          if (now - start < ms) requestAnimationFrame(frame)
          else resolve(times)
        }
        requestAnimationFrame(frame)
      }),
    FLICKS * 700,
  )
  const times: number[] = []
  for (let at = 0; at < FLICKS; at++) {
    times.push(await untilItMoves(page))
    await page.waitForTimeout(300)
  }
  const drawn = await frames
  const late = drawn.slice(1).map((now, at) => Math.round((now - drawn[at]!) / FRAME_MS) - 1)
  return { first: median(times), dropped: late.reduce((sum, frames) => sum + Math.max(0, frames), 0) }
}

/** The memory that the page uses after unused objects were removed. */
async function heap(page: Page): Promise<number> {
  const devTools = await page.context().newCDPSession(page)
  await devTools.send('HeapProfiler.collectGarbage')
  const { usedSize } = await devTools.send('Runtime.getHeapUsage')
  await devTools.detach()
  return usedSize / 1024
}

const isPlaying = () => [...document.querySelectorAll('video')].some((video) => !video.paused)

const dramas: Measure = async (bench) => {
  const { accounts, dramas, members } = bench.server.world
  const { id } = accounts.add({ phone: '13900000010', nickName: VIEWER, hasRealName: true })
  Object.assign(dramas.get(DRAMA.id), { episodes: DRAMA.episodes })
  dramas.watched.add(id, { dramaId: DRAMA.id, episode: 1 })
  // Only members can watch the feed.
  members.join(id, 30)
  const runs = { bare: [] as Run[], feed: [] as Run[], own: [] as Run[] }
  let page!: Page
  for (let run = 0; run < RUNS; run++) {
    runs.bare.push(await flicks(await openSimplest(bench)))
    runs.feed.push(await flicks(await openFeed(bench)))
    page = await openDrama(bench)
    runs.own.push(await flicks(page))
  }
  const [bare, feed, own] = [runs.bare, runs.feed, runs.own].map(medianOf) as [Run, Run, Run]
  const held: number[] = []
  for (let seen = FLICKS; seen < FLICKS + MANY; seen++) {
    if (seen === FLICKS + FEW) held.push(await heap(page))
    await flick(page, -200)
    await page.waitForTimeout(300)
  }
  held.push(await heap(page))
  const [few, many] = held as [number, number]
  const rows: Row[] = [
    {
      what: 'Flick until the next episode moves',
      unit: 'ms',
      value: own.first,
      simplest: bare.first,
      goal: GOAL_MS,
    },
    {
      what: `Frames dropped in ${FLICKS} flicks through a drama`,
      unit: '',
      value: own.dropped,
      simplest: bare.dropped,
      goal: GOAL_DROPPED * bare.dropped,
    },
    {
      what: `Frames dropped in ${FLICKS} flicks through the feed`,
      unit: '',
      value: feed.dropped,
      simplest: bare.dropped,
      goal: GOAL_DROPPED * bare.dropped,
    },
    { what: `Memory after ${MANY} episodes, against ${FEW}`, unit: 'KB', value: many, simplest: few },
  ]
  return rows
}

export default dramas
