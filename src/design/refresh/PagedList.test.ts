import { loadAll } from '@tests/loadAll'
import { expect, it } from 'vitest'
import { PagedList } from './PagedList'

it('appends pages until a short one, and starts over with a reload', async () => {
  const pages = [[1, 2], [3, 4], [5]]
  const asked: number[] = []
  const list = new PagedList(
    (page) => {
      asked.push(page)
      return Promise.resolve(pages[page - 1] ?? [])
    },
    { size: 2 },
  )

  await list.loadMore()
  await list.reload()
  await Promise.all([list.loadMore(), list.loadMore()])
  await list.loadMore()
  await list.loadMore()
  expect([...list.items]).toEqual([1, 2, 3, 4, 5])
  expect(list.hasMore).toBe(false)

  await list.reload()
  expect([...list.items]).toEqual([1, 2])
  expect(list.hasMore).toBe(true)
  expect(asked).toEqual([1, 2, 3, 1])
})

it('asks for the same page again after a failure', async () => {
  let isDown = true
  const list = new PagedList(async (page) => {
    if (page === 2 && isDown) throw new Error('offline')
    return [page]
  })
  await list.reload()
  expect(await list.loadMore()).toBe(false)
  expect(list.state).toBe('failed')
  isDown = false
  expect(await list.loadMore()).toBe(true)
  expect([...list.items]).toEqual([1, 2])
})

it('tries again what failed, and tells why only who pulls a full list down', async () => {
  let isDown = true
  const asked: string[] = []
  const list = new PagedList(async (page, { quiet }) => {
    asked.push(quiet ? `${page}` : `${page} aloud`)
    if (isDown) throw new Error('offline')
    return [page]
  })
  const failThenRetry = async (load: () => Promise<boolean>) => {
    isDown = true
    await load()
    expect(list.failure).toEqual(new Error('offline'))
    isDown = false
    expect([await list.retry(), await list.retry(), list.failure]).toEqual([true, false, null])
  }
  await failThenRetry(() => list.reload())
  await failThenRetry(() => list.loadMore())
  await failThenRetry(() => list.reload())
  expect(asked).toEqual(['1', '1', '2', '2', '1 aloud', '1'])
})

it('drops an answer that a newer reload has superseded', async () => {
  const answers: ((items: string[]) => void)[] = []
  const list = new PagedList(() => new Promise<string[]>((resolve) => answers.push(resolve)))
  const first = list.reload()
  const second = list.reload()
  answers[1]!(['new'])
  answers[0]!(['old'])
  await Promise.all([first, second])
  expect([...list.items]).toEqual(['new'])
})

it('renews all pages that are there as one, and finds those behind a page that shows nothing', async () => {
  const pages = [[], [3, 4], [5]]
  const list = new PagedList(async (page) => ({ list: pages[page - 1]!, hasMore: page < 3 }))
  await list.reload()
  expect([list.isEmpty, await list.loadMore()]).toEqual([false, true])
  pages[0] = [1]
  pages[1] = [4]
  await list.renew()
  expect([...list.items]).toEqual([1, 4])
  await list.loadMore()
  expect([...list.items]).toEqual([1, 4, 5])
})

it('has every row once and goes on to the end, however many new ones come between two pages', async () => {
  const rows = [5, 4, 3, 2, 1].map((id) => ({ id, state: 'old' }))
  const list = new PagedList(async (page) => rows.slice(2 * page - 2, 2 * page), { size: 2 })
  await list.reload()
  rows.unshift({ id: 7, state: 'new' }, { id: 6, state: 'new' })
  rows[3] = { id: 4, state: 'changed' }
  await list.loadMore()
  expect([...list.items]).toEqual([
    { id: 7, state: 'new' },
    { id: 6, state: 'new' },
    { id: 5, state: 'old' },
    { id: 4, state: 'changed' },
  ])
  await loadAll(list)
  expect(list.items.map(({ id }) => id)).toEqual([7, 6, 5, 4, 3, 2, 1])
})

it('goes on to the end when more has come meanwhile than several pages hold', async () => {
  const rows = Array.from({ length: 20 }, (_, at) => ({ id: 100 - at }))
  const list = new PagedList(async (page) => rows.slice(2 * page - 2, 2 * page), { size: 2 })
  await list.reload()
  for (let page = 0; page < 4; page++) await list.loadMore()
  for (let id = 101; id < 109; id++) rows.unshift({ id })
  await loadAll(list)
  expect([...list.items]).toEqual(rows)
})

it.each([1, 9])('ends where a server answers page %i for ever', async (last) => {
  let asked = 0
  const list = new PagedList(async (page) => {
    asked++
    return [{ id: 2 * Math.min(page, last) }, { id: 2 * Math.min(page, last) + 1 }]
  })
  await list.reload()
  await loadAll(list)
  expect(list.items).toHaveLength(2 * last)
  expect(asked).toBe(2 * (last + 1))
  await list.renew()
  expect([list.items.length, list.hasMore]).toEqual([2 * last, false])
})

it('ends where a server picks from the same few rows for ever', async () => {
  let asked = 0
  const list = new PagedList(async () => [{ id: 1 + (++asked % 3) }])
  await list.reload()
  await loadAll(list)
  expect(list.items).toHaveLength(3)
  expect(asked).toBe(8)
})

it('goes on past a page whose rows were left out', async () => {
  const list = new PagedList(
    async (page) => ({ list: page === 2 ? [] : [{ id: page }], came: page < 4 ? 2 : 1 }),
    { size: 2 },
  )
  await list.reload()
  await loadAll(list)
  expect(list.items).toHaveLength(3)
})

it('takes no two rows for one that have no id', async () => {
  const list = new PagedList(async () => [{ id: '' }, { id: '' }, {}, {}])
  await list.reload()
  await list.loadMore()
  expect(list.items).toHaveLength(8)
})
