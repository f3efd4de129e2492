import { openPage, reloadPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { expect, it, vi } from 'vitest'
import { MeetingRecordListController } from './MeetingRecordListController'

it('finds meetings by their names, also after a reload', async () => {
  const meeting = server.world.meetings.pastOf('1001')[0]!
  meeting.meetingName = 'ABC review'
  await signIn()
  let list = await openPage(MeetingRecordListController, '/meeting/record/list')
  await vi.waitUntil(() => list.records.value)
  const found = (keyword: string) => {
    list.searchKeyword = keyword
    return list.filteredRecords.length
  }
  list.toggleSearch()
  expect(['', '例会', 'abc ', 'abc  '].map(found)).toEqual([26, 20, 1, 0])

  found('abc')
  list = await reloadPage(MeetingRecordListController)
  await vi.waitUntil(() => list.records.value)
  expect([list.isSearching, list.filteredRecords.length]).toEqual([true, 1])
  list.toggleSearch()
  expect(list.filteredRecords).toHaveLength(26)
})
