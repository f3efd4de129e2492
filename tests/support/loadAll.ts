import { vi } from 'vitest'
import type { PagedList } from '@/design/refresh/PagedList'

/** Loads a list to its end. `loadMore` does nothing while a load is on its way, so a plain loop would never give way to it. */
export const loadAll = (list: Pick<PagedList<unknown>, 'loadMore' | 'hasMore'>) =>
  vi.waitUntil(async () => {
    await list.loadMore()
    return !list.hasMore
  })
