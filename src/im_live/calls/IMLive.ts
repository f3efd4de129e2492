import { CustomType } from '@/core/messaging/CustomType'
import { getPlatform } from '@/im_common/apis/getPlatform'
import { showName } from '@/im_common/contacts/showName'
import { imCallSheet } from '@/im_common/sheets/imCallSheet'
import type { InvitationInfo } from '@/im_live/calls/InvitationInfo'
import { uuid } from '@/platform/device/uuid'
import { imEngine } from '@/platform/im_engine'
import { SessionType } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'
import { floatPage, nav } from '@/platform/navigation'
import type { Lifecycle } from '@/platform/registry'
import { Helper } from '@/x_app_design/overlay/Helper'
import { StrRes } from '@/x_app_design/strings/StrRes'
import { IMLiveClient } from '../IMLiveClient'
import { Call, RING_S } from './Call'
import { keepCallRecord, warnOfRecord, writeCallRecord } from './CallRecord'
import { readCallSignal, sendCallSignal } from './callSignals'

export type CallType = InvitationInfo['mediaType']

/** The calls of the signed-in account: one at a time. */
export class IMLive implements Lifecycle {
  /** It may be over. */
  latest: Call | null = null
  /** An invitation to a call that is over may still be on its way. */
  private readonly past = new Set<string>()
  private readonly life = new AbortController()

  private get current(): Call | null {
    return this.latest?.signal.aborted ? null : this.latest
  }

  onInit() {
    const { signal } = this.life
    imEngine.on('recvOnlineOnlyMessage', (message) => this.hear(message), signal)
    // The page is closed or loaded anew: the other one isn't left waiting.
    globalThis.addEventListener?.('pagehide', () => this.current?.abandon(), { signal })
    imEngine.on('connecting', () => writeCallRecord().catch(warnOfRecord), signal)
  }

  onClose() {
    this.current?.abandon()
    this.life.abort()
  }

  /** Calls somebody, by voice or with pictures as the user chooses. */
  async call({ userID, name, faceURL }: { userID: string; name: string; faceURL: string }) {
    if (this.refuseWhileBusy()) return
    void nav.preload('/call')
    const callType = await imCallSheet()
    // The phone may have rung while he chose.
    if (!callType || this.refuseWhileBusy()) return
    void nav.to('/call', { targetUserId: userID, targetName: name, targetAvatar: faceURL, callType })
  }

  /** A call to somebody, whose phone rings as soon as this one is `ready`. */
  begin(userID: string, mediaType: CallType): Call {
    return this.enter({
      inviterUserID: imEngine.userID,
      inviteeUserIDList: [userID],
      groupID: null,
      roomID: uuid(),
      timeout: RING_S,
      mediaType,
      sessionType: SessionType.single,
      platformID: getPlatform(),
    })
  }

  private enter(invitation: InvitationInfo): Call {
    const call = new Call(invitation)
    this.latest = call
    IMLiveClient.occupy(call.signal)
    call.signal.addEventListener('abort', () => this.past.add(call.roomID))
    return call
  }

  private refuseWhileBusy(): boolean {
    if (IMLiveClient.busy) Helper.toast(StrRes.callingBusy)
    return IMLiveClient.busy
  }

  private hear(message: Message) {
    const signal = readCallSignal(message)
    if (!signal) return
    const { current } = this
    const { customType, invitation } = signal
    if (current?.isMeantBy(invitation)) return current.hear(signal)
    if (customType !== CustomType.callInvited || this.past.has(invitation.roomID)) return
    if (current?.isCrossedBy(invitation)) return current.cross(invitation)
    if (IMLiveClient.busy) this.refuse(invitation)
    else void this.ring(invitation, message)
  }

  /** The phone is busy and stays silent; the chat tells its user who has called. */
  private refuse(invitation: InvitationInfo) {
    this.past.add(invitation.roomID)
    sendCallSignal(CustomType.callRejected, invitation, invitation.inviterUserID).catch((error) =>
      console.warn('Refusing a second call:', error),
    )
    keepCallRecord({ invitation, state: 'reject', duration: 0 }).catch(warnOfRecord)
  }

  private async ring(invitation: InvitationInfo, { senderNickname, senderFaceUrl }: Message) {
    const { inviterUserID, roomID, mediaType } = invitation
    const { signal } = this.enter(invitation)
    const people = await imEngine
      .getFriendsInfo({ userIDList: [inviterUserID], filterBlack: false })
      .catch(() => [])
    const [friend] = people
    const args = {
      callerUserId: inviterUserID,
      callerName: friend ? showName(friend) : senderNickname,
      callerAvatar: friend?.faceURL ?? senderFaceUrl,
      callType: mediaType,
      roomId: roomID,
    }
    if (!signal.aborted) floatPage('/incoming-call', args, signal)
  }
}
