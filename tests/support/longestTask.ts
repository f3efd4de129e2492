import type { Page } from 'playwright-core'
import { tasksOf } from './tasksOf'

/**
 * The length of the longest task of the page's main thread, in ms. Only tasks with our code, or with the drawing that
 * it causes, count.
 */
export const longestTask = async (page: Page, act: () => Promise<void>): Promise<number> =>
  Math.max(0, ...(await tasksOf(page, act)).map(({ ms }) => ms))
