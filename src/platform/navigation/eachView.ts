import { reaction } from 'mobx'
import { lifecycle } from '../lifecycle/lifecycle'
import { nav } from './Navigator'
import type { OpenPage } from './OpenPage'

/**
 * Runs `act` as the page opens, whenever a page that lay over it has gone, and when the application comes back to the
 * front: something may have changed there, or on another phone.
 */
export const eachView = (page: OpenPage, act: () => unknown) =>
  reaction(
    () => nav.topPage === page && lifecycle.isInFront,
    (isInView) => isInView && void act(),
    { fireImmediately: true, signal: page.signal },
  )
