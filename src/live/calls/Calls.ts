import { CustomType } from '@/core/messaging/CustomType'
import { getPlatform } from '@/core/messaging/getPlatform'
import { showName } from '@/core/messaging/showName'
import { toast } from '@/design/overlay/feedback'
import { StrRes } from '@/design/strings/StrRes'
import type { InvitationInfo } from '@/live/calls/InvitationInfo'
import { imCallSheet } from '@/live/calls/imCallSheet'
import { uuid } from '@/platform/device/uuid'
import { imEngine } from '@/platform/im_engine'
import { SessionType } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'
import { floatPage, nav } from '@/platform/navigation'
import type { Lifecycle } from '@/platform/registry'
import { keptStay } from '../media/keptStay'
import { phoneLine } from '../phoneLine'
import { Call, RING_S, type RunningCall } from './Call'
import { keepCallRecord, warnOfRecord, writeCallRecord } from './CallRecord'
import { readCallSignal, sendCallSignal } from './callSignals'

export type CallType = InvitationInfo['mediaType']

/** Who says so takes the call for one that is to begin, or runs. */
const ASSUME_CALL: number[] = [CustomType.callInvited, CustomType.callAccepted]

/** The calls of the signed-in account: one at a time. */
export class Calls implements Lifecycle {
  /** It may be over. */
  latest: Call | null = null
  /** Those that are over, and whether they ran on this phone until then. Signals of them may still be on their way. */
  private readonly past = new Map<string, { hasRun: boolean }>()
  private readonly life = new AbortController()

  private get current(): Call | null {
    return this.latest?.signal.aborted ? null : this.latest
  }

  onInit() {
    const { signal } = this.life
    imEngine.on('recvOnlineOnlyMessage', (message) => this.hear(message), signal)
    // Loading the application anew leads back into a call that runs. The page may also be closed: nobody's phone rings on.
    globalThis.addEventListener?.('pagehide', () => this.current?.isConnected || this.current?.abandon(), {
      signal,
    })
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

  /** The call that ran before a reload. */
  resume({ invitation, connectedAt }: RunningCall): Call {
    return this.enter(invitation, connectedAt)
  }

  private enter(invitation: InvitationInfo, connectedAt?: number): Call {
    const call = new Call(invitation, connectedAt)
    this.latest = call
    phoneLine.occupy(call.signal)
    call.signal.addEventListener('abort', () =>
      // One that was given up to another phone of this user may go on there.
      this.past.set(call.roomID, { hasRun: call.isConnected && call.state !== null }),
    )
    return call
  }

  private refuseWhileBusy(): boolean {
    if (phoneLine.busy) toast(StrRes.callingBusy)
    return phoneLine.busy
  }

  private hear(message: Message) {
    const signal = readCallSignal(message)
    if (!signal) return
    const { current } = this
    const { customType, invitation } = signal
    if (current?.isMeantBy(invitation)) return current.hear(signal)
    const past = this.past.get(invitation.roomID)
    if (past?.hasRun && !signal.isOwn && ASSUME_CALL.includes(customType))
      return tell(CustomType.callHungUp, invitation, message.sendID)
    if (past || customType !== CustomType.callInvited) return
    if (current?.isCrossedBy(invitation)) return current.cross(invitation)
    // The invitation comes again, when it is known whether the stay of before the reload goes on.
    if (keptStay.kind || current?.isUnsure) return
    if (phoneLine.busy) this.refuse(invitation)
    else void this.ring(invitation, message)
  }

  /** The phone is busy and stays silent; the chat tells its user who has called. */
  private refuse(invitation: InvitationInfo) {
    this.past.set(invitation.roomID, { hasRun: false })
    tell(CustomType.callRejected, invitation, invitation.inviterUserID)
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

/** About a call that this phone isn't in. */
function tell(customType: number, invitation: InvitationInfo, userID: string) {
  sendCallSignal(customType, invitation, userID).catch((error) =>
    console.warn('Telling of another call:', error),
  )
}
