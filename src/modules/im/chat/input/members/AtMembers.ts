import { computed, observable, observableRef } from 'mobx'
import { toast } from '@/design/overlay/feedback'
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
  @observable accessor isLoading = true
  @observable accessor isMultiSelect = false
  @observable accessor searchText = ''
  /** The chosen members, in the order in which they were tapped. */
  @observableRef accessor selected: GroupMembersInfo[] = []
  @observableRef private accessor all: GroupMembersInfo[] = []
  /** The members that the server has found; null until it has answered. */
  @observableRef private accessor found: GroupMembersInfo[] | null = null
  private readonly search = new Newest()
  private searchTimer: ReturnType<typeof setTimeout> | undefined
  private isClosed = false

  constructor(private readonly groupID: string) {}

  @computed get keyword() {
    return this.searchText.trim()
  }

  get isSearching() {
    return this.keyword !== '' && !this.found
  }

  get shown(): readonly GroupMembersInfo[] {
    return this.keyword ? (this.found ?? []) : this.all
  }

  get offersEveryone() {
    return !this.keyword && !this.isMultiSelect
  }

  /** Loads all members. The first ones are shown at once. */
  async load() {
    const { groupID } = this
    try {
      for (let offset = 0, isEnd = false; !isEnd && !this.isClosed; offset += PAGE_SIZE) {
        const page = await imEngine.getGroupMemberList({ groupID, filter: 0, offset, count: PAGE_SIZE })
        this.all = [...this.all, ...withoutMe(page)]
        this.isLoading = false
        isEnd = page.length < PAGE_SIZE
      }
    } catch (error) {
      console.warn('Listing the members of a group:', error)
    } finally {
      this.isLoading = false
    }
  }

  close() {
    this.isClosed = true
    clearTimeout(this.searchTimer)
    this.search.drop()
  }

  searchFor(text: string) {
    const { keyword } = this
    this.searchText = text
    if (this.keyword === keyword) return
    clearTimeout(this.searchTimer)
    this.search.drop()
    this.found = null
    if (this.keyword) this.searchTimer = setTimeout(() => this.ask(), SEARCH_DELAY_MS)
  }

  private async ask() {
    const answer = searchMembers(this.groupID, this.keyword)
      .then(withoutMe)
      // The request itself has told the user of the failure.
      .catch(() => [])
    this.found = (await this.search.of(answer)) ?? this.found
  }

  isSelected(member: GroupMembersInfo) {
    return this.selected.some(({ userID }) => userID === member.userID)
  }

  toggle(member: GroupMembersInfo) {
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
