import { vi } from 'vitest'
import type { PagedList } from '@/design/refresh/PagedList'

/** Loads a list to its end. While a load is on its way `loadMore` does nothing, so a plain loop would never end. */
export const loadAll = (list: Pick<PagedList<unknown>, 'loadMore' | 'hasMore'>) =>
  vi.waitUntil(async () => {
    await list.loadMore()
    return !list.hasMore
  })
