import { loadAll } from '@tests/loadAll'
import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { expect, it } from 'vitest'
import { nav } from '@/platform/navigation'
import { DramaSearchController } from './DramaSearchController'

const DRAMAS = '/api/app/drama/info/pageDramaV4'

function openSearch() {
  nav.backTo('/')
  return openPage(DramaSearchController, '/drama/search')
}

const titles = (search: DramaSearchController) => search.searchResults!.items.map(({ title }) => title)

it('finds dramas by title, to the last page', async () => {
  const search = await openSearch()
  await search.search(' 的 ')
  await loadAll(search.searchResults!)
  const found = server.world.dramas.all.filter(({ title }) => title.includes('的'))
  expect(titles(search)).toEqual(found.map(({ title }) => title))
  expect(search.searchHistory.words).toEqual(['的'])

  await search.search(' ')
  expect(titles(search)).toHaveLength(5)
  expect((await openSearch()).searchHistory.words).toEqual(['的'])
})

it('shows the newest search alone, whatever comes last', async () => {
  const search = await openSearch()
  const release = server.switches.hold(`${DRAMAS}?page=1&size=5&title=${encodeURIComponent('雨')}`)
  const old = search.search('雨')
  await search.search('灯会')
  release()
  await old
  expect(titles(search)).toEqual(['灯会那一夜'])
})
