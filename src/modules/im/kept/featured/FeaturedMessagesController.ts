import { observable } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import { wholeAmount } from '@/api/records/atoms'
import { listUnder } from '@/api/records/listUnder'
import { openChats } from '@/core/messaging/openChats'
import { SearchText } from '@/design/bar/SearchText'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import { toast } from '@/design/overlay/feedback'
import { Loaded } from '@/design/refresh/Loaded'
import { orRenew } from '@/design/refresh/orRenew'
import { PagedList } from '@/design/refresh/PagedList'
import { dayKey } from '@/modules/im/messages/time/dayKey'
import type { GroupProfile } from '@/modules/im/records/groups/GroupProfile'
import { groupProfileOf } from '@/modules/im/records/groups/groupProfileOf'
import { OpenPage, type RouteArgs } from '@/platform/navigation'
import { find } from '@/platform/registry'
import type { FavoriteItem } from '../favorites/FavoriteItem'
import { FeaturedPage } from './FeaturedItem'
import { favoriteOfFeatured } from './favoriteOfFeatured'

const PAGE_SIZE = 20
const Moments = listUnder(['data'], wholeAmount)

/** The messages that a group has featured. */
export class FeaturedMessagesController {
  /** The day whose messages are shown, as yyyy-MM-dd; "" for all days. */
  @observable accessor dateFilter: string

  private readonly group: GroupProfile
  private readonly page = find(OpenPage)
  readonly search = new SearchText(() => void this.list.reload(), this.page.signal)

  readonly list = new PagedList<FavoriteItem>(
    async (page, options) => {
      const { group, dateFilter, search } = this
      const filter = { createDay: dateFilter || undefined, content: search.keyword || undefined }
      const query = { size: PAGE_SIZE, page, groupId: group.groupID, ...filter }
      const { list, came } = z.parse(FeaturedPage, await Apis.imGroupFeaturedPage(query, options))
      return { list: list.map(favoriteOfFeatured), came }
    },
    { size: PAGE_SIZE },
  )

  /** The days that have featured messages. */
  private readonly days = new Loaded(async (options) => {
    const query = { groupId: this.group.groupID }
    const moments = z.parse(Moments, await Apis.imGroupFeaturedFindDataDay(query, options))
    return new Set(moments.flatMap((moment) => (moment && moment > 0 ? dayKey(moment) : [])))
  }, this.page.signal)

  constructor({ groupID, createDay = '' }: RouteArgs<'/chat/essence'>) {
    this.group = groupProfileOf(groupID)
    this.dateFilter = createDay
  }

  onInit() {
    this.page.keep(this, z.object({ dateFilter: z.string() }))
    this.page.keep(this.search, z.object({ text: z.string() }))
    void this.list.reload()
    void this.days.renew()
  }

  get availableDates(): ReadonlySet<string> {
    return this.days.value ?? new Set()
  }

  get canRemove() {
    return this.group.isOwnerOrAdmin
  }

  onRefresh() {
    void this.days.renew()
    return this.list.reload()
  }

  setDateFilter(day: string) {
    this.dateFilter = day
    void this.list.reload()
  }

  async removeFeatured({ id }: FavoriteItem) {
    if (!(await askToConfirm({ message: '确认移除该加精消息吗？', confirmText: '确认' }))) return
    try {
      await orRenew(Apis.imGroupFeaturedDelete({ id }, { quiet: true }), this.list)
    } catch (error) {
      console.warn('Taking back a featured message:', error)
      return toast('移除失败，请稍后重试')
    }
    toast('已移除消息加精')
    this.list.remove((item) => item.id === id)
    for (const { conversationInfo, featured } of openChats)
      if (conversationInfo.groupID === this.group.groupID) void featured.refreshFirstFeaturedText()
  }
}
