import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { expect, it, vi } from 'vitest'
import { MyRecordingsController } from './MyRecordingsController'

it('lists the user’s recordings page by page, and keeps them when they can’t be loaded anew', async () => {
  await signIn()
  const mine = await openPage(MyRecordingsController, '/meeting/my-recordings')
  const { recordings } = mine
  await vi.waitUntil(() => recordings.isLoaded)
  expect([recordings.items.length, recordings.hasMore]).toEqual([20, true])
  await recordings.loadMore()
  expect([recordings.items.length, recordings.hasMore]).toEqual([25, false])
  server.switches.fail('/api/app/meeting/my-recordings')
  expect(await mine.refresh()).toBe(false)
  expect(recordings.items).toHaveLength(25)
})

it('shows a recording whose length can’t be read, and goes on behind it', async () => {
  await signIn()
  const first = server.world.meetings.of('1001').find(({ left }) => left.recording)!
  first.left.recording!.durationSeconds = '12分' as never
  const { recordings } = await openPage(MyRecordingsController, '/meeting/my-recordings')
  await vi.waitUntil(() => recordings.isLoaded)
  expect([recordings.items.length, recordings.hasMore]).toEqual([20, true])
})
