import type { Page } from 'playwright-core'
import { tasksOf } from './tasksOf'

/** The longest that the page's own thread was busy at one go with our code and what that made it draw, in ms. */
export const longestTask = async (page: Page, act: () => Promise<void>): Promise<number> =>
  Math.max(0, ...(await tasksOf(page, act)).map(({ ms }) => ms))
