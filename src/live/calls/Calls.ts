import { CustomType } from '@/core/messaging/CustomType'
import { getPlatform } from '@/core/messaging/getPlatform'
import { showName } from '@/core/messaging/showName'
import { toast } from '@/design/overlay/feedback'
import { imTexts } from '@/design/strings/imTexts'
import { uuid } from '@/platform/device/uuid'
import { imEngine } from '@/platform/im_engine'
import { SessionType } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'
import { phoneLine } from '@/platform/lifecycle/phoneLine'
import { floatPage, nav } from '@/platform/navigation'
import type { RouteArgs } from '@/platform/navigation/routes'
import type { Lifecycle } from '@/platform/registry'
import { keptStay } from '../media/keptStay'
import { Call, RING_S, type RunningCall } from './Call'
import { keepCallRecord, warnOfRecord, writeCallRecord } from './CallRecord'
import { readCallSignal, sendCallSignal } from './callSignals'
import type { InvitationInfo } from './InvitationInfo'
import { imCallSheet } from './imCallSheet'

export type CallType = InvitationInfo['mediaType']

/** Signals whose sender believes that the call is beginning or running. */
const ASSUME_CALL: number[] = [CustomType.callInvited, CustomType.callAccepted]

/** The calls of the signed-in account. There is only one at a time. */
export class Calls implements Lifecycle {
  /** The newest call, which may be over. */
  latest: Call | null = null
  /** The calls that are over, by `roomID`, and whether each ran here until its end. Signals of them may still come. */
  private readonly past = new Map<string, { hasRun: boolean }>()
  private readonly life = new AbortController()

  private get current(): Call | null {
    return this.latest?.signal.aborted ? null : this.latest
  }

  onInit() {
    const { signal } = this.life
    imEngine.on('recvOnlineOnlyMessage', (message) => this.hear(message), signal)
    // A running call survives a reload: the user is led back into it. A call that still rings is given up, so that no
    // phone rings for a page that has closed.
    globalThis.addEventListener?.('pagehide', () => this.current?.isConnected || this.current?.abandon(), {
      signal,
    })
    imEngine.on('connecting', () => writeCallRecord().catch(warnOfRecord), signal)
  }

  onClose() {
    this.current?.abandon()
    this.life.abort()
  }

  /** Calls a person. The user chooses between a voice call and a video call. */
  async call({ userID, name, faceURL }: { userID: string; name: string; faceURL: string }) {
    if (this.refuseWhileBusy()) return
    void nav.preload('/call')
    const callType = await imCallSheet()
    // Somebody may have called while the user chose.
    if (!callType || this.refuseWhileBusy()) return
    const args = { targetUserId: userID, targetName: name, targetAvatar: faceURL, callType }
    void this.show(this.begin(userID, callType), args)
  }

  /** Opens the page of the newest call. The call ends with it, also if the page never comes. */
  async show(call: Call, args: RouteArgs<'/call'>) {
    if (!call.signal.aborted) await nav.to('/call', args)
    call.hangUp()
  }

  /** Begins a call to a person, whose phone rings once the call is `ready`. */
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

  /** Goes on with a call that ran before a reload. */
  resume({ invitation, connectedAt }: RunningCall): Call {
    return this.enter(invitation, connectedAt)
  }

  private enter(invitation: InvitationInfo, connectedAt?: number): Call {
    const call = new Call(invitation, connectedAt)
    call.signal.addEventListener('abort', () =>
      // A call without a `state` was taken by another phone of this user and may still run there.
      this.past.set(call.roomID, { hasRun: call.isConnected && call.state !== null }),
    )
    // While a page was loading again, its user may have gone into a meeting.
    if (phoneLine.take(call.signal)) this.latest = call
    else call.hangUp()
    return call
  }

  private refuseWhileBusy(): boolean {
    if (phoneLine.busy) toast(imTexts.callingBusy)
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
    // It isn't known yet whether the stay from before a reload goes on. The invitation will come again.
    if (keptStay.kind || current?.isUnsure) return
    if (phoneLine.busy) this.refuse(invitation)
    else void this.ring(invitation, message)
  }

  /** The phone is busy and refuses without ringing. A line in the chat tells the user who has called. */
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

/** Sends a signal about a call that this phone isn't in. */
function tell(customType: number, invitation: InvitationInfo, userID: string) {
  sendCallSignal(customType, invitation, userID).catch((error) =>
    console.warn('Telling of another call:', error),
  )
}
