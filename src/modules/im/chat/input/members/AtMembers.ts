/*
 * Holds what the member picker shows and what has been chosen in it. Without a keyword the list
 * comes from `all`, read page by page from the engine; with one it comes from `found`, the
 * server's answer. `load` goes on until no page is left, and `searchFor` asks after a pause in
 * typing. Whoever creates an instance must call `close` at the end, which stops the paging, the
 * retries and the timer.
 */
import { computed, observable, observableRef } from 'mobx'
import { toast } from '@/design/overlay/feedback'
import { PagedList } from '@/design/refresh/PagedList'
import { retries } from '@/design/refresh/retries'
import { searchMembers } from '@/modules/im/records/groups/searchMembers'
import { imEngine } from '@/platform/im_engine'
import type { GroupMembersInfo } from '@/platform/im_engine/records'
import { Newest } from '@/platform/state/Newest'
import { MAX_MENTIONS } from '../AtUserMap'

const PAGE_SIZE = 500
const SEARCH_DELAY_MS = 300

const withoutMe = (members: GroupMembersInfo[]) => members.filter(({ userID }) => userID !== imEngine.userID)

/** The members of a group from whom the user chooses whom to mention. */
export class AtMembers {
  @observable accessor isMultiSelect = false
  @observable accessor searchText = ''
  /** The chosen members, in the order in which they were tapped. */
  @observableRef accessor selected: GroupMembersInfo[] = []
  /** The members that the server has found; null until it has answered. */
  @observableRef private accessor found: GroupMembersInfo[] | null = null
  /**
   * Pages count from 1, the engine from an offset: page 3 starts at (3 − 1) × 500 = 1000.
   */
  private readonly all = new PagedList<GroupMembersInfo>((page) => this.read((page - 1) * PAGE_SIZE), {
    size: PAGE_SIZE,
    idOf: ({ userID }) => userID,
  })
  private readonly endRetries = retries.follow(() => this.all.failure !== null && this.load())
  private readonly search = new Newest()
  private searchTimer: ReturnType<typeof setTimeout> | undefined
  private isClosed = false

  constructor(private readonly groupID: string) {}

  @computed get keyword() {
    return this.searchText.trim()
  }

  /** Waits for the first members, unless the user looks for some. */
  get isLoading() {
    return !this.keyword && this.all.value === null && !this.hasFailed
  }

  /**
   * A failure counts only while there is no list at all: if a later page fails, the members
   * already there stay on show.
   */
  get hasFailed() {
    return !this.keyword && this.all.value === null && this.all.failure !== null
  }

  get isSearching() {
    return this.keyword !== '' && !this.found
  }

  @computed get shown(): readonly GroupMembersInfo[] {
    return this.keyword ? (this.found ?? []) : withoutMe(this.all.items)
  }

  get offersEveryone() {
    return !this.keyword && !this.isMultiSelect
  }

  /** Loads all members. The first ones are shown at once. */
  async load() {
    let goesOn = await this.all.reload()
    // `isClosed` is looked at between pages: a request under way still ends, but no other follows.
    while (goesOn && !this.isClosed) goesOn = await this.all.loadMore()
  }

  private read(offset: number) {
    return imEngine.getGroupMemberList({ groupID: this.groupID, filter: 0, offset, count: PAGE_SIZE })
  }

  close() {
    this.isClosed = true
    this.endRetries()
    clearTimeout(this.searchTimer)
    this.search.drop()
  }

  searchFor(text: string) {
    const { keyword } = this
    this.searchText = text
    // Compares the trimmed words: a blank typed behind 小 changes nothing, so the answer or the
    // request under way is kept.
    if (this.keyword === keyword) return
    clearTimeout(this.searchTimer)
    this.search.drop()
    // Null rather than an empty list, so that `isSearching` holds from the first letter on,
    // through the delay too.
    this.found = null
    if (this.keyword) this.searchTimer = setTimeout(() => this.ask(), SEARCH_DELAY_MS)
  }

  private async ask() {
    const answer = searchMembers(this.groupID, this.keyword)
      .then(withoutMe)
      // The request itself has told the user of the failure.
      .catch(() => [])
    // A failed request gives an empty list, which ends the search. If `search` yields nothing,
    // `found` stays as it is.
    this.found = (await this.search.of(answer)) ?? this.found
  }

  isSelected(member: GroupMembersInfo) {
    return this.selected.some(({ userID }) => userID === member.userID)
  }

  toggle(member: GroupMembersInfo) {
    // Asked before the limit, so that a member can be taken away even when the selection is full.
    if (this.isSelected(member))
      this.selected = this.selected.filter(({ userID }) => userID !== member.userID)
    else if (this.selected.length < MAX_MENTIONS) this.selected = [...this.selected, member]
    else toast(`最多只能 @${MAX_MENTIONS} 人`)
  }

  selectMany(isMultiSelect: boolean) {
    this.isMultiSelect = isMultiSelect
    this.selected = []
  }
}
