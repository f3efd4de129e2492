import { when } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import type { FeaturedMessage } from '@/api/catalogue/messaging'
import type { Message } from '@/platform/im_engine/records'
import { nav } from '@/platform/navigation'
import type { Lifecycle } from '@/platform/registry'
import { formatTime } from '@/platform/time/formatTime'
import { Helper } from '@/x_app_design/overlay/Helper'
import { Loaded, type LoadOptions } from '@/x_app_design/refresh/Loaded'
import { EssencePage } from '../../essence/ChatEssenceItem'
import { ChatFavoriteService } from '../../favorites/ChatFavoriteService'
import type { ChatLogic } from '../ChatLogic'
import { syncEssenceListToServer } from './syncEssenceListToServer'

const NAMES: Record<number, string> = { 102: '[图片]', 103: '[语音]', 104: '[视频]', 105: '[文件]' }
const today = () => formatTime(Date.now(), 'yyyy-MM-dd')

/** What a group has marked as worth keeping, in its open chat: the newest of today stands over the messages. */
export class ChatEssence implements Lifecycle {
  private readonly banner: Loaded<string>

  constructor(private readonly chat: ChatLogic) {
    this.banner = new Loaded((options) => this.queryGroupFeatured(options), chat.signal)
  }

  onInit() {
    const { isGroupChat, groupLogic, signal } = this.chat
    if (!isGroupChat) return
    void this.refreshFirstEssenceTopText()
    when(
      () => groupLogic.groupInfo !== null,
      async () => (await syncEssenceListToServer(groupLogic.groupInfo!)) && this.refreshFirstEssenceTopText(),
      { signal },
    )
  }

  /** Empty when there is none today. */
  get firstEssenceTopText(): string {
    return this.banner.value ?? ''
  }

  refreshFirstEssenceTopText() {
    return this.banner.renew()
  }

  /** Marks a message. */
  async addEssenceToServer(message: Message) {
    try {
      await Apis.imGroupFeaturedAdd(essenceOf(message, this.groupId), { quiet: true })
    } catch (error) {
      console.warn('Marking a message of a group:', error)
      return Helper.toast('加精失败')
    }
    Helper.toast('加精成功')
    await this.refreshFirstEssenceTopText()
  }

  pushEssenceDetail() {
    return nav.to('/chat/essence', { groupID: this.groupId, createDay: today() })
  }

  private get groupId() {
    return this.chat.conversationInfo.groupID
  }

  private async queryGroupFeatured(options: LoadOptions): Promise<string> {
    const query = { size: 1, page: 1, groupId: this.groupId, createDay: today() }
    const [first] = z.parse(EssencePage, await Apis.imGroupFeaturedPage(query, options))
    if (!first) return ''
    const what = first.content || NAMES[first.bookmarkType]
    return [first.nickName || '未知用户', what].filter(Boolean).join('：')
  }
}

export const essenceOf = (message: Message, groupId: string): FeaturedMessage => ({
  ...ChatFavoriteService.bookmarkOf(message),
  groupId,
  messageId: message.clientMsgID,
})
