import { when } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import { toast } from '@/design/overlay/feedback'
import { Loaded, type LoadOptions } from '@/design/refresh/Loaded'
import { FeaturedPage } from '@/modules/im/kept/featured/FeaturedItem'
import { dayKey } from '@/modules/im/messages/time/dayKey'
import type { Message } from '@/platform/im_engine/records'
import { nav } from '@/platform/navigation'
import type { Lifecycle } from '@/platform/registry'
import type { ChatController } from '../ChatController'
import { featuredMessageOf } from './featuredMessageOf'
import { syncFeaturedToServer } from './syncFeaturedToServer'

const NAMES: Record<number, string> = { 102: '[图片]', 103: '[语音]', 104: '[视频]', 105: '[文件]' }

/** The messages that a group has featured, for its open chat. The newest one of today is shown above the messages. */
export class ChatFeatured implements Lifecycle {
  private readonly banner: Loaded<string>

  constructor(private readonly chat: ChatController) {
    this.banner = new Loaded((options) => this.queryGroupFeatured(options), chat.signal)
  }

  onInit() {
    const { isGroupChat, groupController, signal } = this.chat
    if (!isGroupChat) return
    void this.refreshFirstFeaturedText()
    when(
      () => groupController.groupInfo !== null,
      async () => (await syncFeaturedToServer(groupController.groupInfo!)) && this.refreshFirstFeaturedText(),
      { signal },
    )
  }

  /** The text of today's newest featured message; "" if there is none. */
  get firstFeaturedText(): string {
    return this.banner.value ?? ''
  }

  refreshFirstFeaturedText() {
    return this.banner.renew()
  }

  /** Features a message, for the whole group. */
  async featureOnServer(message: Message) {
    try {
      await Apis.imGroupFeaturedAdd(featuredMessageOf(message, this.groupId), { quiet: true })
    } catch (error) {
      console.warn('Marking a message of a group:', error)
      return toast('加精失败')
    }
    toast('加精成功')
    await this.refreshFirstFeaturedText()
  }

  showFeatured() {
    return nav.to('/chat/essence', { groupID: this.groupId, createDay: dayKey() })
  }

  private get groupId() {
    return this.chat.conversationInfo.groupID
  }

  private async queryGroupFeatured(options: LoadOptions): Promise<string> {
    const query = { size: 1, page: 1, groupId: this.groupId, createDay: dayKey() }
    const [first] = z.parse(FeaturedPage, await Apis.imGroupFeaturedPage(query, options)).list
    if (!first) return ''
    const what = first.content || first.text || NAMES[first.bookmarkType]
    return [first.nickName || '未知用户', what].filter(Boolean).join('：')
  }
}
