import { observable } from 'mobx'
import { callResultText } from '@/core/messaging/callRecordText'
import { toast } from '@/design/overlay/feedback'
import { Calls, type CallType } from '@/live/calls/Calls'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { nav, OpenPage } from '@/platform/navigation'
import { notifications } from '@/platform/notifications'
import { SoundPlayer } from '@/platform/player'
import { find, type Lifecycle } from '@/platform/registry'
import { vibrate } from '@/platform/vibrate'
import liveRing from './live_ring.mp3'
import { callTypes } from './views/callTypes'

export interface IncomingCallArgs {
  callerUserId: string
  callerName: string
  callerAvatar: string
  callType: CallType
  /** The id of this call. The room in which both people will meet has another id. */
  roomId: string
}

const VIBRATION_MS = 1000
const VIBRATE_EVERY_MS = 2500

/** The phone rings until the user takes or refuses the call, or the call is over. */
export class IncomingCallController implements Lifecycle {
  @observable accessor isAnswering = false
  /** The call has a page of its own now. */
  private isTaken = false
  private readonly page = find(OpenPage)
  private readonly calls = find(Calls)
  private readonly call = this.calls.latest!

  constructor(readonly args: IncomingCallArgs) {}

  onInit() {
    SoundPlayer.pauseAll()
    const ring = new SoundPlayer()
    ring.element.loop = true
    void ring.open(liveRing)
    vibrate(VIBRATION_MS)
    const timer = setInterval(() => vibrate(VIBRATION_MS), VIBRATE_EVERY_MS)
    this.page.signal.addEventListener('abort', () => {
      ring.dispose()
      clearInterval(timer)
    })
    this.notify('来电中...')
    // Loads the call's page now, so that it opens at once when the user takes the call.
    void nav.preload('/call')
  }

  /** Leaving the page in any way refuses the call. `hangUp` does nothing if the call is already over. */
  onClose() {
    if (!this.isTaken) this.call.hangUp()
    if (this.call.state) this.notify(callResultText(this.call.state)!)
  }

  /** Takes the call and opens its page, which goes on from here. */
  async answer() {
    if (this.isAnswering) return
    this.isAnswering = true
    await nav.preload('/call')
    if (this.page.isClosed) return
    this.isTaken = true
    const { callerUserId, callerName, callerAvatar, callType } = this.args
    void this.calls.show(this.call, {
      targetUserId: callerUserId,
      targetName: callerName,
      targetAvatar: callerAvatar,
      callType,
    })
    this.page.close()
  }

  reject() {
    this.call.hangUp()
    toast('已拒绝来电')
  }

  /** If the user is in another application, a notification shows who calls, and later that the call was missed. */
  private notify(status: string) {
    if (lifecycle.isInFront) return
    const { roomId: tag, callerName: title, callType } = this.args
    notifications
      .show({ tag, title, body: `${callTypes[callType].label} ${status}` })
      .catch((error) => console.warn('Telling of a call:', error))
  }
}
