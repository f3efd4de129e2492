import { tryAgainText } from '@/core/failures/tryAgainText'
import { toast } from '@/design/overlay/feedback'
import { showRing } from '@/design/overlay/showRing'
import { whileLoading } from '@/design/overlay/whileLoading'
import { imTexts } from '@/design/strings/imTexts'
import { refusedAmong } from '@/modules/im/choosing/create_group/refusedAmong'
import { closeWithout } from '@/modules/im/records/groups/closeWithout'
import { groupProfileOf } from '@/modules/im/records/groups/groupProfileOf'
import { ImError, imEngine } from '@/platform/im_engine'
import { ErrorCode, JoinSource } from '@/platform/im_engine/codes'
import type { GroupApplicationInfo } from '@/platform/im_engine/records'
import { OpenPage, type RouteArgs } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'
import { reportJoined } from '../reportJoined'

/** The request of somebody who wants to join a group that the user manages. */
export class ProcessGroupRequestsController implements Lifecycle {
  readonly applicationInfo: GroupApplicationInfo
  /** How the person has found the group. */
  readonly sourceFrom: string
  private readonly page = find(OpenPage)
  private isAnswering = false

  constructor({ applicationInfo, inviterNickname }: RouteArgs<'/process_group_requests'>) {
    this.applicationInfo = applicationInfo
    const sources: Record<number, string> = {
      [JoinSource.invited]: inviterNickname + imTexts.byMemberInvite,
      [JoinSource.code]: imTexts.byScanQrcode,
    }
    this.sourceFrom = sources[applicationInfo.joinSource] ?? imTexts.bySearch
  }

  onInit() {
    closeWithout('isOwnerOrAdmin', groupProfileOf(this.applicationInfo.groupID))
  }

  async approve() {
    const { groupID, userID } = this.applicationInfo
    if (await this.answer(1, imEngine.acceptGroupApplication, tryAgainText)) reportJoined({ groupID, userID })
  }

  reject() {
    return this.answer(-1, imEngine.refuseGroupApplication, imTexts.rejectFailed)
  }

  /** Accepts or refuses the request. Answers whether that worked. */
  private async answer(result: 1 | -1, request: typeof imEngine.acceptGroupApplication, failure: string) {
    if (this.isAnswering) return false
    this.isAnswering = true
    const { groupID, userID } = this.applicationInfo
    try {
      await whileLoading(() => request({ groupID, userID }), { look: showRing })
      this.page.close(result)
      return true
    } catch (error) {
      const isHandled = error instanceof ImError && error.code === ErrorCode.alreadyHandled
      const isBlocked = refusedAmong([this.applicationInfo], error).length > 0
      if (isBlocked) toast('该用户已被本群拉黑，无法加入')
      else toast(isHandled ? imTexts.groupRequestHandled : failure)
      return false
    } finally {
      this.isAnswering = false
    }
  }
}
