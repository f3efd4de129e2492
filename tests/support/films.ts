import type { Page } from 'playwright-core'
import { expect } from 'vitest'

/** The episodes whose films move, by the names of their pages; one that no finger reaches yet has none. */
export const playing = (page: Page) =>
  page
    .locator('video')
    .evaluateAll((videos) =>
      (videos as HTMLVideoElement[])
        .filter(({ paused, currentTime }) => !paused && currentTime > 0)
        .map((video) => video.closest('section:not([inert] *)')?.ariaLabel),
    )

/** Waits until this one plays, and nothing beside it. */
export const plays = (page: Page, episode: string) =>
  expect.poll(() => playing(page), { timeout: 30_000 }).toEqual([episode])
