import { loadAll } from '@tests/loadAll'
import { expect, it, vi } from 'vitest'
import * as z from 'zod/mini'
import { PagedList } from '@/design/refresh/PagedList'
import { pagerOf } from './PageOf'

it('goes on past a page on which nothing can be read', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const orders = pagerOf(z.object({ id: z.string() }))
  const pages = [[{ id: 'a' }, { id: 'b' }], [{ id: 1 }, {}], [{ id: 'e' }]]
  const list = new PagedList(async (page) =>
    orders.parse({ list: pages[page - 1], pagination: { page, size: 2, total: 5 } }),
  )
  await list.reload()
  await list.loadMore()
  expect(list.hasMore).toBe(true)
  await list.loadMore()
  expect(list.items.map(({ id }) => id)).toEqual(['a', 'b', 'e'])
  expect(list.hasMore).toBe(false)
})

it('ends where a server only repeats itself, whatever total it claims', async () => {
  const page = pagerOf(z.object({ id: z.string() }))
  const list = new PagedList(async (at) =>
    page.parse({ list: [{ id: at === 1 ? 'a' : 'b' }], pagination: { page: at, size: 1, total: 99 } }),
  )
  await list.reload()
  await loadAll(list)
  expect(list.items).toHaveLength(2)
})

it('takes a page for empty on which a server has written only null', () => {
  const page = pagerOf(z.object({ id: z.string() }))
  for (const list of [[], [null], null]) expect(page.parse({ list })).toMatchObject({ list: [], came: 0 })
})
