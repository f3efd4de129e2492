import { observable, observableRef } from 'mobx'
import { CustomType } from '@/core/messaging/CustomType'
import { ImError, imEngine } from '@/platform/im_engine'
import { ErrorCode } from '@/platform/im_engine/codes'
import { clock } from '@/platform/time/clock'
import { pause } from '@/platform/time/pause'
import { serverTime } from '@/platform/time/serverTime'
import { type CallState, keepCallRecord, warnOfRecord } from './CallRecord'
import { type CallSignal, sendCallSignal } from './callSignals'
import type { InvitationInfo } from './InvitationInfo'

/** How long a phone rings, in seconds, unless the invitation names another time. */
export const RING_S = 30
/** Whoever names a longer time means something else, such as ms. */
const LONGEST_RING_S = 120
/** The invitation is repeated for phones that come online later. Its receiver also repeats an answer that was lost. */
const INVITE_EVERY_MS = 3000
/** How often the other phone is asked after a reload: this phone may need some time to be linked again. */
const ASKED_TIMES = 5

const REFUSALS: string[] = [ErrorCode.blacklisted, ErrorCode.notFriends, ErrorCode.noSuchUser]

/** What a page has to remember of a call so that the call goes on after a reload. */
export interface RunningCall {
  invitation: InvitationInfo
  connectedAt: number
}

/** One call, from the tap or the first ring until its end, as the two phones agree on it. Its page sends the sound. */
export class Call {
  /** When both phones were connected; null before that. */
  @observable accessor connectedAt: number | null = null
  /** How the call ended. null while it goes on, and if another phone of this user has taken it. */
  state: CallState | null = null
  /** Nothing has arrived from the other phone for some time. If it hangs up now, the call counts as broken off. */
  isFailing = false
  /** The call ran before a reload, and the other phone hasn't said yet whether it still runs. */
  isUnsure: boolean
  @observableRef private accessor invitation: InvitationInfo
  private readonly userID = imEngine.userID
  private readonly life = new AbortController()
  private isReady = false

  /** `connectedAt` is given only for a call that ran before a reload. */
  constructor(invitation: InvitationInfo, connectedAt: number | null = null) {
    this.invitation = invitation
    this.connectedAt = connectedAt
    this.isUnsure = this.isConnected
    if (this.isUnsure) void this.askWhetherOver()
    else void this.ringOut()
  }

  /** Aborts when the call ends. */
  get signal(): AbortSignal {
    return this.life.signal
  }

  get roomID() {
    return this.invitation.roomID
  }

  /** Whether this is a video call. If both people call each other at once, the other one's choice may decide. */
  get isVideo() {
    return this.invitation.mediaType === 'video'
  }

  /** Whether this phone's user has called the other person. */
  get isOutgoing() {
    return this.invitation.inviterUserID === this.userID
  }

  get peerID(): string {
    const { inviterUserID, inviteeUserIDList } = this.invitation
    return this.isOutgoing ? inviteeUserIDList[0]! : inviterUserID
  }

  get isConnected() {
    return this.connectedAt !== null
  }

  /** What to remember for a reload; null before the call is connected. */
  get running(): RunningCall | null {
    const { invitation, connectedAt } = this
    return connectedAt === null ? null : { invitation, connectedAt }
  }

  /** How long the call has been connected. */
  get seconds(): number {
    return this.connectedAt === null ? 0 : Math.max(0, Math.floor((clock.now - this.connectedAt) / 1000))
  }

  /** This phone can speak and listen now: it lets the other phone ring, or tells it that the call is taken. */
  ready() {
    this.isReady = true
    if (this.isConnected) return
    if (this.isOutgoing) void this.invite()
    else this.accept()
  }

  /** Refuses the call, takes it back or ends it, depending on how far it has come. */
  hangUp() {
    if (this.isConnected) this.leave('hangup')
    else this.leave(this.isOutgoing ? 'cancel' : 'reject')
  }

  /**
   * The user signs out, or the page closes. A call that only rings here isn't refused: the user can still take it on
   * another phone, or here after a reload.
   */
  abandon() {
    if (this.isConnected || this.isOutgoing) this.hangUp()
    else this.giveWay()
  }

  /** Another phone of this user has taken the call. */
  giveWay() {
    this.end(null)
  }

  /** The two phones can't reach each other, or not any more. */
  lose() {
    this.leave('networkError')
  }

  /** Whether an invitation means this call. The caller has to match too: nobody else may speak for this call. */
  isMeantBy({ roomID, inviterUserID }: InvitationInfo) {
    return roomID === this.roomID && inviterUserID === this.invitation.inviterUserID
  }

  /** A signal about this call has arrived. */
  hear({ customType, isOwn }: CallSignal) {
    const { isConnected } = this
    this.isUnsure = false
    switch (customType) {
      case CustomType.callInvited:
        // The other phone still rings, so our answer was lost.
        if (isConnected) this.accept()
        break
      case CustomType.callAccepted:
        if (!isOwn) this.connect()
        else if (!isConnected) this.giveWay()
        break
      case CustomType.callRejected:
        // Once the call is taken, a refusal comes from another phone of the called person, which was busy.
        if (!isConnected) this.end(isOwn ? null : 'beRejected')
        break
      case CustomType.callCancelled:
        if (!this.isOutgoing) this.end('beCanceled')
        // The called phone has rung in vain. This doesn't count if another phone has taken the call.
        else if (!isConnected) this.end('timeout')
        break
      case CustomType.callHungUp:
        this.end(isConnected ? (this.isFailing ? 'networkError' : 'beHangup') : null)
    }
  }

  /** Whether an invitation comes from the person whom this phone is calling. */
  isCrossedBy({ inviterUserID }: InvitationInfo) {
    return this.isOutgoing && !this.isConnected && inviterUserID === this.peerID
  }

  /** Both people have called each other. Both phones keep the same one of the two calls; nobody has to answer it. */
  cross(theirs: InvitationInfo) {
    if (theirs.inviterUserID > this.userID) return
    this.send(CustomType.callCancelled)
    this.invitation = theirs
    if (this.isReady) this.accept()
  }

  /**
   * The other person may have hung up while this phone was reloading. So this phone says that the call runs: if it is
   * over, the other phone says again that it has hung up.
   */
  private async askWhetherOver() {
    for (let attempt = 0; attempt < ASKED_TIMES && this.isUnsure && !this.signal.aborted; attempt++) {
      this.send(this.isOutgoing ? CustomType.callInvited : CustomType.callAccepted)
      await pause(INVITE_EVERY_MS, this.signal)
    }
    this.isUnsure = false
  }

  private get ringMs() {
    const { timeout } = this.invitation
    return 1000 * (timeout > 0 && timeout <= LONGEST_RING_S ? timeout : RING_S)
  }

  private async invite() {
    const end = Date.now() + this.ringMs
    while (!this.isConnected && this.isOutgoing && !this.signal.aborted) {
      if (Date.now() >= end) return this.leave('timeout')
      this.send(CustomType.callInvited)
      await pause(INVITE_EVERY_MS, this.signal)
    }
  }

  /**
   * Normally the caller's phone ends a call that nobody takes, but it may have gone. Or its user never answers whether it
   * may use the microphone: then it hasn't even begun to invite.
   */
  private async ringOut() {
    await pause(this.ringMs, this.signal)
    const isInviting = this.isOutgoing && this.isReady
    if (!this.isConnected && !isInviting) this.leave('timeout', CustomType.callCancelled)
  }

  private accept() {
    this.send(CustomType.callAccepted)
    this.connect()
  }

  private connect() {
    this.connectedAt ??= serverTime.now
  }

  private leave(state: CallState, farewell = this.farewell) {
    if (this.signal.aborted) return
    this.send(farewell)
    this.end(state)
  }

  /** The signal that tells the other phone that the call is over. */
  private get farewell() {
    if (this.isConnected) return CustomType.callHungUp
    return this.isOutgoing ? CustomType.callCancelled : CustomType.callRejected
  }

  private end(state: CallState | null) {
    if (this.signal.aborted) return
    const { invitation, seconds } = this
    this.state = state
    this.life.abort()
    if (state) keepCallRecord({ invitation, state, duration: seconds }).catch(warnOfRecord)
  }

  private send(customType: number) {
    sendCallSignal(customType, this.invitation, this.peerID).catch((error) => {
      console.warn('Telling of a call:', error)
      if (error instanceof ImError && REFUSALS.includes(error.code)) this.end('beRejected')
    })
  }
}
