import { observable } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import type { FoundUser } from '@/api/records/FoundUser'
import { tryAgainText } from '@/core/failures/tryAgainText'
import { toast } from '@/design/overlay/feedback'
import { showRing } from '@/design/overlay/showRing'
import { whileLoading } from '@/design/overlay/whileLoading'
import { type ListPage, PagedList } from '@/design/refresh/PagedList'
import { messagingUsers } from '@/modules/im/people/add_by_search/messagingUsers'
import { imEngine } from '@/platform/im_engine'
import { GroupStatus } from '@/platform/im_engine/codes'
import type { GroupInfo } from '@/platform/im_engine/records'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'

const PAGE_SIZE = 20

/** Looks for people or groups that the user doesn't have yet. */
export class AddContactsBySearchController {
  @observable accessor text = ''
  readonly users = new PagedList<FoundUser>((page) => this.findUsers(page))
  readonly groups = new PagedList<GroupInfo>(() => this.findGroup())
  /** What was searched last; "" as soon as another text stands in the field. */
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

  /** Who searched for a number sees whom it belongs to: a phone's owner by name, others by id. */
  titleOf({ nickname, userID }: FoundUser): string {
    if (!/^[+-]?\d+$/.test(this.keyword)) return nickname
    return /^\d{11}$/.test(this.keyword) ? nickname || this.keyword : userID
  }

  /** The operator's search knows the first page; the messaging server counts its own pages, from the first again. */
  private async findUsers(page: number): Promise<ListPage<FoundUser>> {
    const { keyword } = this
    const found = await (page === 1
      ? Apis.imUserSearch({ keyword })
      : messagingUsers.searchUserFullInfo(keyword, page - 1))
    const known = new Set(page === 1 ? [] : this.users.items.map(({ userID }) => userID))
    return { list: found.filter(({ userID }) => !known.has(userID)), hasMore: found.length >= PAGE_SIZE }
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
