import { computed, observable } from 'mobx'
import type { ForwardChoice, ForwardSelectArgs } from '@/core/messaging/ForwardChoice'
import { toast } from '@/design/overlay/feedback'
import { SessionType } from '@/platform/im_engine/codes'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { type ChatTarget, ChatTargets } from '../targets/ChatTargets'
import { showForwardConfirmSheet } from './ForwardConfirmSheet'

/** Lets the user choose the people and groups to whom something is sent. */
export class ChatForwardController extends ChatTargets {
  /** Turns true when the user begins to select several, and stays so until the page closes. */
  @observable accessor isMultiSelect = false

  private readonly page = find(OpenPage)

  constructor(private readonly args: ForwardSelectArgs) {
    super(args)
  }

  get allowMulti() {
    return this.args.allowMulti !== false
  }

  get canShareToWeChat() {
    return this.args.canShareToWeChat === true
  }

  @computed get title(): string {
    const { pageTitle, scene } = this.args
    if (pageTitle?.trim()) return pageTitle
    if (scene === 'sendUserCard') return '选择朋友'
    return this.isMultiSelect ? '选择联系人' : '选择聊天'
  }

  onTap(target: ChatTarget) {
    if (this.isMultiSelect) this.toggleSelected(target)
    else void this.confirm([target])
  }

  /** Asks the user to confirm, and for a text to send along. Then the page closes with the choice. */
  async confirm(targets = this.checkedList) {
    if (targets.length === 0) return toast('请选择联系人')
    const title = this.args.scene === 'sendUserCard' ? '发送给' : '转发给'
    const customEx = await showForwardConfirmSheet({ title, targets })
    if (customEx === undefined) return
    const checkedList = targets.map(({ sessionType, sourceID }) =>
      sessionType === SessionType.group ? { groupID: sourceID } : { userID: sourceID },
    )
    this.page.close({ checkedList, customEx } satisfies ForwardChoice)
  }

  shareToWeChat() {
    this.page.close({ checkedList: [], weChatShare: true } satisfies ForwardChoice)
  }
}
