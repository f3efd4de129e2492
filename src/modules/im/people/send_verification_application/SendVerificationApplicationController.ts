import { observable } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import { toast } from '@/design/overlay/feedback'
import { showRing } from '@/design/overlay/showRing'
import { whileLoading } from '@/design/overlay/whileLoading'
import { imTexts } from '@/design/strings/imTexts'
import { ImError, imEngine } from '@/platform/im_engine'
import { ErrorCode, JoinSource } from '@/platform/im_engine/codes'
import { OpenPage, type RouteArgs } from '@/platform/navigation'
import { find } from '@/platform/registry'

type Target = RouteArgs<'/send_verification_application'>

/** Asks a person to become a friend, or asks to join a group. */
export class SendVerificationApplicationController {
  @observable accessor text = ''
  readonly isForGroup: boolean
  private readonly page = find(OpenPage)
  private isSending = false
  /** The text that this page has already added to the thread with the person. Repeated requests don't add it again. */
  private saidAlready: string | null = null

  constructor(private readonly target: Target) {
    this.isForGroup = 'groupID' in target
  }

  onInit() {
    this.page.keep(this, z.object({ text: z.string() }))
  }

  async send() {
    if (this.isSending) return
    this.isSending = true
    const message = this.text.trim()
    try {
      await ('groupID' in this.target
        ? this.applyEnterGroup(this.target, message)
        : this.applyAddFriend(this.target.userID, message))
    } finally {
      this.isSending = false
    }
  }

  private async applyAddFriend(userID: string, message: string) {
    const me = imEngine.userID
    if (this.saidAlready !== message) {
      const reqMsg = [{ userId: me, msg: message }]
      await Apis.imAddFriendMsgRecord({ id: `${me}:${userID}`, add: true, reqMsg }, { form: this })
      this.saidAlready = message
    }
    await this.apply(() => imEngine.addFriend({ toUserID: userID, reqMsg: message }))
  }

  private applyEnterGroup(
    { groupID, joinGroupMethod }: Extract<Target, { groupID: string }>,
    reason: string,
  ) {
    const joinSource = joinGroupMethod === 'qrcode' ? JoinSource.code : JoinSource.searched
    return this.apply(() => imEngine.joinGroup({ groupID, reason, joinSource }))
  }

  private async apply(request: () => Promise<void>) {
    try {
      await whileLoading(request, { look: showRing })
      this.page.close()
      toast(imTexts.sendSuccessfully)
    } catch (error) {
      const isUnwanted = error instanceof ImError && error.code === ErrorCode.refusesRequests
      toast(isUnwanted ? imTexts.canNotAddFriends : imTexts.sendFailed)
    }
  }
}
