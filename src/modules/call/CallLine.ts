import { computed, observable, observableRef } from 'mobx'
import type { Call } from '@/live/calls/Call'
import type { RoomStay } from '@/live/media/RoomStay'
import type { MeetingSignalUser, SignalHandlers } from '@/live/signalling/signals'
import { pause } from '@/platform/time/pause'

const ASK_EVERY_MS = 2000
/** The call ends after so many silent turns. A change of network or a lift can cut off a phone for 12 seconds. */
const DEAD_AFTER_TURNS = 10

/** What a call's two phones hear and see of each other, and whether they still do. */
export class CallLine {
  readonly handlers: SignalHandlers = {
    roomUsers: ({ users, publishingUserIds }) => {
      this.isPeerHere = users.some(({ userId }) => userId === this.call.peerID)
      for (const user of users) if (publishingUserIds.includes(user.userId)) this.learn(user)
    },
    userJoined: ({ userId }) => {
      if (userId === this.call.peerID) this.isPeerHere = true
    },
    streamPublished: (user) => this.learn(user),
    streamUpdate: (user) => this.learn(user),
    userLeft: ({ userId }) => {
      if (userId === this.call.peerID) this.isPeerHere = false
    },
  }
  @observableRef private accessor stay: RoomStay | undefined
  private isPeerHere = false
  @observable private accessor peerHasVideo = false
  /** The other phone says that it sends neither sound nor picture. A muted phone says so too, but sends silence. */
  private isPeerOff = false
  /** Packets arrive although the other phone is "off": its muted microphone sends silence. */
  private sendsSilence = false
  private hasJustSwitched = false

  constructor(private readonly call: Call) {}

  /** The other person's picture; null while they send none. */
  @computed get picture(): MediaStream | null {
    const { call, stay, peerHasVideo } = this
    return (call.isVideo && peerHasVideo && stay?.remoteUsers.get(call.peerID)?.stream) || null
  }

  /** Enters the call's room, once both people have taken the call. Fails if nothing can be sent. */
  async connect(stay: RoomStay) {
    this.stay = stay
    void this.watch(stay)
    await Promise.all([stay.enter(), stay.startPublish()])
  }

  /** Ends the call after too many silent turns. Turns are counted instead of seconds, because phones sleep. */
  private async watch(stay: RoomStay) {
    const { call } = this
    let packets = 0
    for (let deadTurns = 0; deadTurns < DEAD_AFTER_TURNS; ) {
      await pause(ASK_EVERY_MS, stay.signal)
      const former = packets
      // Packets can't be counted while the connection is being replaced.
      packets = await stay.countPackets(call.peerID).catch(() => former)
      if (stay.signal.aborted) return
      const isAlive = this.hears(packets > 0 && packets !== former) && stay.isPublishing
      deadTurns = isAlive ? 0 : deadTurns + 1
      call.isFailing = deadTurns > DEAD_AFTER_TURNS / 2
    }
    call.lose()
  }

  /** Whether the other person is still there. `something` says whether packets have just arrived. */
  private hears(something: boolean): boolean {
    // Right after the other phone has switched off, packets from before that moment may still be counted.
    this.sendsSilence ||= something && !this.hasJustSwitched
    this.hasJustSwitched = false
    if (something) return true
    return this.isPeerOff && !this.sendsSilence && this.isPeerHere && this.stay!.signalling.isConnected
  }

  private learn({ userId, hasAudio, hasVideo }: Pick<MeetingSignalUser, 'userId' | 'hasAudio' | 'hasVideo'>) {
    const { call, stay } = this
    if (userId !== call.peerID) return
    this.isPeerHere = true
    // After a reload this says so at once. The phone of whoever has called doesn't answer the question for it.
    call.isUnsure = false
    this.peerHasVideo = hasVideo ?? this.peerHasVideo
    const isPeerOff = hasAudio === false && !this.peerHasVideo
    if (isPeerOff !== this.isPeerOff) {
      this.isPeerOff = isPeerOff
      this.sendsSilence = false
      this.hasJustSwitched = true
    }
    // From now on the stay plays this person and reconnects by itself when the network fails.
    void stay?.subscribe(userId, call.isVideo)
  }
}
