import { observable } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import type { FoundUser } from '@/api/records/FoundUser'
import { tryAgainText } from '@/core/failures/tryAgainText'
import { toast } from '@/design/overlay/feedback'
import { showRing } from '@/design/overlay/showRing'
import { whileLoading } from '@/design/overlay/whileLoading'
import { type ListPage, PagedList } from '@/design/refresh/PagedList'
import { imEngine } from '@/platform/im_engine'
import { GroupStatus } from '@/platform/im_engine/codes'
import type { GroupInfo } from '@/platform/im_engine/records'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { messagingUsers } from './messagingUsers'

const PAGE_SIZE = 20

/** Searches for people or groups that the user doesn't have yet. */
export class AddContactsBySearchController {
  @observable accessor text = ''
  readonly users = new PagedList<FoundUser>((page) => this.findUsers(page), {
    size: PAGE_SIZE,
    idOf: ({ userID }) => userID,
  })
  readonly groups = new PagedList<GroupInfo>(() => this.findGroup())
  /** The keyword of the last search; "" as soon as the field contains another text. */
  private keyword = ''

  constructor(readonly searchType: 'user' | 'group') {}

  onInit() {
    find(OpenPage).keep(this, z.object({ text: z.string() }))
  }

  get isSearchUser() {
    return this.searchType === 'user'
  }

  private get results() {
    return this.isSearchUser ? this.users : this.groups
  }

  setText(text: string) {
    this.text = text
    if (text.trim() === this.keyword) return
    this.keyword = ''
    this.results.clear()
  }

  async search() {
    this.keyword = this.text.trim()
    if (!this.keyword) return
    if (this.isSearchUser) await whileLoading(() => this.users.reload(), { look: showRing })
    else await this.groups.reload()
  }

  /** The title of a result. Whoever has searched for a phone number sees a name; for any other number, an id. */
  titleOf({ nickname, userID }: FoundUser): string {
    if (!/^[+-]?\d+$/.test(this.keyword)) return nickname
    return /^\d{11}$/.test(this.keyword) ? nickname || this.keyword : userID
  }

  /** The second page here is the first of the messaging server: this search begins with the operator's answer. */
  private async findUsers(page: number): Promise<ListPage<FoundUser>> {
    const { keyword } = this
    const found = await (page === 1
      ? Apis.imUserSearch({ keyword })
      : messagingUsers.searchUserFullInfo(keyword, page - 1))
    // Both may begin with the same people: that doesn't end the list.
    return page === 2 ? { list: found, hasMore: found.length >= PAGE_SIZE } : found
  }

  private async findGroup(): Promise<ListPage<GroupInfo>> {
    try {
      const groups = await imEngine.getGroupsInfo([this.keyword])
      return { list: groups.filter(({ status }) => status !== GroupStatus.dismissed), hasMore: false }
    } catch (error) {
      toast(tryAgainText)
      throw error
    }
  }
}
