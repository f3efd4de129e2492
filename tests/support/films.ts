import type { Page } from 'playwright-core'
import { expect } from 'vitest'

/**
 * The episodes whose films move, by the names of their pages; one that no finger reaches yet, or that still slides, has
 * none: playwright would scroll on to what is tapped there.
 */
export const playing = (page: Page) =>
  page.locator('video').evaluateAll((videos) =>
    (videos as HTMLVideoElement[])
      .filter(({ paused, currentTime }) => !paused && currentTime > 0)
      .map((video) => {
        const { x, y } = video.getBoundingClientRect()
        return Math.round(x) || Math.round(y) ? undefined : video.closest('section:not([inert] *)')?.ariaLabel
      }),
  )

/** Waits until this one plays, and nothing beside it. */
export const plays = (page: Page, episode: string) => expect.poll(() => playing(page)).toEqual([episode])
