import { observable, observableRef } from 'mobx'
import { CustomType } from '@/core/messaging/CustomType'
import type { InvitationInfo } from '@/live/calls/InvitationInfo'
import { ImError, imEngine } from '@/platform/im_engine'
import { ErrorCode } from '@/platform/im_engine/codes'
import { clock } from '@/platform/time/clock'
import { pause } from '@/platform/time/pause'
import { type CallState, keepCallRecord, warnOfRecord } from './CallRecord'
import { type CallSignal, sendCallSignal } from './callSignals'

/** For so long a phone rings. */
export const RING_S = 30
/** Phones that come online meanwhile ring too, and an answer that got lost is given again. */
const INVITE_EVERY_MS = 3000
/** After a reload the phone may not be linked yet. */
const ASKED_TIMES = 5

const REFUSALS: string[] = [ErrorCode.blacklisted, ErrorCode.notFriends, ErrorCode.noSuchUser]

/** What has to be known of a call that goes on over a reload. */
export interface RunningCall {
  invitation: InvitationInfo
  connectedAt: number
}

/**
 * One call, from the tap that begins it or the first ring until it is over, as the two phones agree on it. What they
 * send each other is the business of its page.
 */
export class Call {
  /** null until it has been taken. */
  @observable accessor connectedAt: number | null = null
  /** null as long as it goes on, and where another phone of this user has taken it. */
  state: CallState | null = null
  /** Nothing has come from the other one for some time: whoever hangs up now has given up. */
  isFailing = false
  /** It has run before a reload, and the other one hasn't said yet whether it still does. */
  isUnsure: boolean
  @observableRef private accessor invitation: InvitationInfo
  private readonly userID = imEngine.userID
  private readonly life = new AbortController()
  private isReady = false

  /** One that is `connected` already has run before a reload. */
  constructor(invitation: InvitationInfo, connectedAt: number | null = null) {
    this.invitation = invitation
    this.connectedAt = connectedAt
    this.isUnsure = this.isConnected
    if (this.isUnsure) void this.askWhetherOver()
    else if (!this.isOutgoing) void this.ringOut()
  }

  /** Ends with the call. */
  get signal(): AbortSignal {
    return this.life.signal
  }

  get roomID() {
    return this.invitation.roomID
  }

  /** With pictures. Where both have called each other it may not be what this phone's user has asked for. */
  get isVideo() {
    return this.invitation.mediaType === 'video'
  }

  /** This phone's user calls. */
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

  /** null before it runs. */
  get running(): RunningCall | null {
    const { invitation, connectedAt } = this
    return connectedAt === null ? null : { invitation, connectedAt }
  }

  /** Since both are there. */
  get seconds(): number {
    return this.connectedAt === null ? 0 : Math.max(0, Math.floor((clock.now - this.connectedAt) / 1000))
  }

  /** This phone can speak and listen: now the other one rings, or hears that the call is taken. */
  ready() {
    this.isReady = true
    if (this.isConnected) return
    if (this.isOutgoing) void this.invite()
    else this.accept()
  }

  /** Says no, takes the call back or ends it, whichever it is now. */
  hangUp() {
    if (this.isConnected) this.leave('hangup')
    else this.leave(this.isOutgoing ? 'cancel' : 'reject')
  }

  /** Its user signs out, or the page goes. One that only rings here can still be taken on another phone, or here again. */
  abandon() {
    if (this.isConnected || this.isOutgoing) this.hangUp()
    else this.giveWay()
  }

  /** Another phone of this user has the call. */
  giveWay() {
    this.end(null)
  }

  /** This phone and the other one can't reach each other, or not any more. */
  lose() {
    this.leave('networkError')
  }

  /** Whether something is said about this very call: not if somebody else is to have begun it. */
  isMeantBy({ roomID, inviterUserID }: InvitationInfo) {
    return roomID === this.roomID && inviterUserID === this.invitation.inviterUserID
  }

  /** Something was said about this very call. */
  hear({ customType, isOwn }: CallSignal) {
    const { isConnected } = this
    this.isUnsure = false
    switch (customType) {
      case CustomType.callInvited:
        // He hasn't heard our answer.
        if (isConnected) this.accept()
        break
      case CustomType.callAccepted:
        if (!isOwn) this.connect()
        else if (!isConnected) this.giveWay()
        break
      case CustomType.callRejected:
        // Another phone of his may have been busy when he took the call.
        if (!isConnected) this.end(isOwn ? null : 'beRejected')
        break
      case CustomType.callCancelled:
        if (!this.isOutgoing) this.end('beCanceled')
        // Who is called says so when his phone has rung in vain, maybe while he speaks by another.
        else if (!isConnected) this.end('timeout')
        break
      case CustomType.callHungUp:
        this.end(isConnected ? (this.isFailing ? 'networkError' : 'beHangup') : null)
    }
  }

  /** Whether the other one calls while this phone is calling him. */
  isCrossedBy({ inviterUserID }: InvitationInfo) {
    return this.isOutgoing && !this.isConnected && inviterUserID === this.peerID
  }

  /** Both have called each other: one of the two calls holds, the same on both phones, and nobody has to answer. */
  cross(theirs: InvitationInfo) {
    if (theirs.inviterUserID > this.userID) return
    this.send(CustomType.callCancelled)
    this.invitation = theirs
    if (this.isReady) this.accept()
  }

  /** He may have hung up while this phone couldn't hear him: his says so again when it is told that the call runs. */
  private async askWhetherOver() {
    for (let attempt = 0; attempt < ASKED_TIMES && this.isUnsure && !this.signal.aborted; attempt++) {
      this.send(this.isOutgoing ? CustomType.callInvited : CustomType.callAccepted)
      await pause(INVITE_EVERY_MS, this.signal)
    }
    this.isUnsure = false
  }

  private async invite() {
    const end = Date.now() + RING_S * 1000
    while (!this.isConnected && this.isOutgoing && !this.signal.aborted) {
      if (Date.now() >= end) return this.leave('timeout')
      this.send(CustomType.callInvited)
      await pause(INVITE_EVERY_MS, this.signal)
    }
  }

  /** The caller ends it in time, unless he is gone. */
  private async ringOut() {
    await pause(RING_S * 1000, this.signal)
    if (!this.isConnected) this.leave('timeout', CustomType.callCancelled)
  }

  private accept() {
    this.send(CustomType.callAccepted)
    this.connect()
  }

  private connect() {
    this.connectedAt ??= Date.now()
  }

  private leave(state: CallState, farewell = this.farewell) {
    if (this.signal.aborted) return
    this.send(farewell)
    this.end(state)
  }

  /** What tells the other one that it is over. */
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
