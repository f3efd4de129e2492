import type { Page } from 'playwright-core'
import { expect } from 'vitest'

/**
 * The episodes whose films are playing, by the names of their pages. A page that is covered or still sliding gives
 * undefined. (A tap there would make playwright scroll.)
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

/** Waits until this episode is playing, and no other one. */
export const plays = (page: Page, episode: string) => expect.poll(() => playing(page)).toEqual([episode])
