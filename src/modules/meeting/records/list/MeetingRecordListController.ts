import { computed, observable } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import type { MeetingRecord } from '@/api/records/meeting/MeetingRecording'
import { Loaded } from '@/design/refresh/Loaded'
import { OpenPage } from '@/platform/navigation'
import { account, find } from '@/platform/registry'

/** All past meetings of the user, with a search by their names. */
export class MeetingRecordListController {
  @observable accessor isSearching = false
  @observable accessor searchKeyword = ''
  private readonly page = find(OpenPage)
  readonly records = new Loaded(
    (options) => Apis.meetingRecordList({ userId: account.person }, options),
    this.page.signal,
  )

  onInit() {
    this.page.keep(this, z.object({ isSearching: z.boolean(), searchKeyword: z.string() }))
    void this.records.reload()
  }

  @computed get filteredRecords(): MeetingRecord[] {
    const keyword = this.searchKeyword.toLowerCase()
    return (this.records.value ?? []).filter(({ meetingName }) => meetingName.toLowerCase().includes(keyword))
  }

  toggleSearch() {
    this.isSearching = !this.isSearching
    this.searchKeyword = ''
  }
}
