import { reaction } from 'mobx'
import { nav } from './Navigator'
import type { StackEntry } from './StackEntry'

/** Runs `act` as the page opens, and whenever a page that lay over it has gone: something may have changed there. */
export const eachView = (page: StackEntry, act: () => unknown) =>
  reaction(
    () => nav.topPage === page,
    (isInView) => isInView && void act(),
    { fireImmediately: true, signal: page.signal },
  )
