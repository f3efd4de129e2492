import { MuteOnEntryMode } from '@/api/records/meeting/NewMeeting'
import type { World } from '../World'
import type { MediaPacket } from './MediaPacket'
import { isOver, type Meeting } from './Meetings'
import { Muting } from './Muting'
import { Recording } from './Recording'
import { Sharing } from './Sharing'
import { Transcription } from './Transcription'

export type Role = 'host' | 'admin' | 'guest'
type Message = { action: string; [key: string]: unknown }

/** How the room reaches somebody who is in it: alone, or together with all others. */
export interface Seat {
  tell(message: object): void
  tellAsAll(message: object): void
}

/** The sound or picture that somebody's phone sends. */
interface Stream {
  hasAudio?: boolean
  hasVideo?: boolean
  streamType?: 'camera' | 'screen'
  streamUrl?: string
}

interface Person {
  userId: string
  nickname?: string
  faceUrl?: string
  seat: Seat
  /**
   * The phone's name for this stay, from the tap that enters until it leaves: it stays the same over new links and
   * reloads.
   */
  stayId: string
}

interface ChatLine {
  senderName?: string
  senderAvatar?: string | null
  content: string
}

const CHAT_HISTORY = 100
/** With more people than this, meetings can mute everybody who enters. */
const LARGE = 6
/** Somebody still counts as speaking so many ms after their last word. */
const SPEAKING_MS = 2000
/** So long a room waits for its host. Then somebody else leads it. */
const HOST_AWAY_MS = 60_000

/** The room of a call or a meeting: it checks what each person may do, and tells everybody in it what happens. */
export class Room {
  private readonly people = new Map<string, Person>()
  /** The last stays of all who have ever been here, by their users. Who came first stands first. */
  private readonly visitors = new Map<string, string>()
  /**
   * Why stays were ended from here, by their users and the phones' names for them. The phone may not have heard it, and
   * would come back by itself as soon as it has a network again.
   */
  private readonly endedStays = new Map<string, string>()
  private readonly streams = new Map<string, Stream>()
  private readonly admins = new Set<string>()
  private readonly banned = new Set<string>()
  private readonly silenced = new Set<string>()
  private readonly chat: object[] = []
  /** The moment at which each person was last heard to speak; 0 for somebody who hasn't spoken yet. */
  private readonly spokeAt = new Map<string, number>()
  private readonly muting = new Muting()
  private readonly sharing = new Sharing()
  /** The host's id. In a call the host is the first person who comes. */
  private hostId?: string
  /** Runs while the host is away: its undo. */
  private succession?: () => void
  /** The room's meeting; undefined in a call. */
  private meeting?: Meeting
  transcription?: Transcription
  recording?: Recording

  constructor(
    private readonly world: World,
    readonly roomId: string,
    meeting?: Meeting,
  ) {
    if (meeting) this.obey(meeting)
  }

  /**
   * From now on the plan holds, also for those who have come before it was made: they may have led the room, or not be
   * let in.
   */
  obey(meeting: Meeting) {
    this.meeting = meeting
    this.transcription = new Transcription(this.world, this, meeting)
    this.recording = new Recording(this.world, this, meeting)
    this.hostId = meeting.creatorId
    this.admins.clear()
    for (const { userId, seat } of [...this.people.values()]) {
      const reason = this.refusalOf(userId)
      if (!reason) continue
      this.reject(userId, seat, reason)
      this.leave(userId)
    }
    if (!this.people.size) return
    for (const person of this.people.values()) {
      meeting.guests.add(person.userId)
      this.noteName(person)
    }
    this.tellAll({ action: 'hostTransferred', newHostId: meeting.creatorId })
    this.world.meetings.start(meeting)
  }

  roleOf(userId: string): Role {
    if (userId === this.hostId) return 'host'
    return this.admins.has(userId) ? 'admin' : 'guest'
  }

  has(userId: string): boolean {
    return this.people.has(userId)
  }

  /** Who is there, as a meeting lists them. */
  get participants() {
    return [...this.people.values()].map(({ userId, nickname = '', faceUrl = '' }) => {
      return { userId, nickname, faceUrl, memberCount: 1, isGroup: false }
    })
  }

  /** The person whom everybody sees. */
  get focusId(): string | undefined {
    return this.sharing.sharerId ?? this.hostId
  }

  /**
   * The people who are speaking now. Those whose sound doesn't pass this server count as speaking while their
   * microphone is on.
   */
  get speakers() {
    const since = this.world.clock.now() - SPEAKING_MS
    return [...this.people.keys()]
      .map((userId) => this.view(userId))
      .filter(({ userId, hasAudio }) => hasAudio && (this.spokeAt.get(userId) ?? since) >= since)
  }

  /** Something that somebody sends to the others. */
  take(userId: string, media: MediaPacket) {
    if (!this.has(userId)) return
    if (media.isVoice) this.spokeAt.set(userId, this.world.clock.now())
    else if (!this.spokeAt.has(userId)) this.spokeAt.set(userId, 0)
    this.recording?.take(userId, media)
  }

  /** Tells all what has become of their meeting. */
  announce(action: 'meetingStarted' | 'meetingEndingSoon' | 'meetingEnded') {
    this.tellAll({ action })
  }

  join(person: Person) {
    const { userId, seat, stayId } = person
    const reason = this.endedStays.get(`${userId} ${stayId}`) ?? this.refusalOf(userId)
    if (reason) return this.reject(userId, seat, reason)
    const formerStay = this.visitors.get(userId)
    // The person has entered with another phone. Both would send under one name and cut each other off. The former
    // phone may have been silent for long, and come back by itself later.
    if (formerStay !== undefined && formerStay !== stayId) {
      this.endStay(userId, 'elsewhere')
      const former = this.people.get(userId)
      if (former) this.reject(userId, former.seat, 'elsewhere')
    }
    this.hostId ??= userId
    this.people.set(userId, person)
    this.muteNewcomer(userId, seat)
    this.visitors.set(userId, stayId)
    this.watchHost()
    this.meeting?.guests.add(userId)
    this.noteName(person)
    seat.tell({
      action: 'roomUsers',
      roomId: this.roomId,
      users: [...this.people.keys()].map((id) => this.view(id)),
      publishingUserIds: [...this.streams.keys()],
    })
    for (const status of [this.transcription?.status, this.recording?.status])
      if (status) seat.tell({ roomId: this.roomId, ...status })
    this.tellOthers(userId, { action: 'userJoined', ...this.view(userId) })
    if (this.meeting) this.world.meetings.start(this.meeting)
  }

  leave(userId: string) {
    if (!this.has(userId)) return
    const view = this.view(userId)
    this.people.delete(userId)
    this.streams.delete(userId)
    this.spokeAt.delete(userId)
    this.tellAll({ action: 'userLeft', ...view })
    this.followShare(userId)
    this.watchHost()
    if (!this.meeting && !this.people.size) this.world.rooms.forget(this.roomId)
  }

  /** Drops a person whose link has broken, unless another link has taken its place. */
  lose(userId: string, seat: Seat) {
    if (!this.seats(userId, seat)) return
    this.sharing.breakOff(userId)
    this.leave(userId)
  }

  /** Whether this is where the person sits: the phone that came last speaks for its user. */
  seats(userId: string, seat?: Seat): boolean {
    return seat !== undefined && this.people.get(userId)?.seat === seat
  }

  publish(userId: string, stream: Stream) {
    this.streams.set(userId, this.allowed(userId, stream))
    this.tellAll({ action: 'streamPublished', ...this.view(userId) })
    this.followShare(userId)
  }

  unpublish(userId: string) {
    if (!this.streams.delete(userId)) return
    this.sharing.breakOff(userId)
    this.tellAll({ action: 'streamUnpublished', ...this.view(userId) })
    this.followShare(userId)
  }

  update(userId: string, { nickname, ...stream }: Stream & { nickname?: string }) {
    const person = this.people.get(userId)!
    person.nickname = nickname ?? person.nickname
    this.noteName(person)
    const known = this.streams.get(userId)
    // While the link of some phones is cut, they go on sending, and when they are back they tell only how.
    if (!known && stream.hasAudio !== undefined) return this.publish(userId, stream)
    if (known) Object.assign(known, this.allowed(userId, stream))
    this.tellAll({ action: 'streamUpdate', ...this.view(userId) })
    this.followShare(userId)
  }

  /** `targetUserId` names the muted one: phones take a `userId` for them. */
  mute(muted: boolean, targetUserId?: string) {
    const isSpeaking = (userId: string) => this.streams.get(userId)?.hasAudio === true
    if (targetUserId) this.muting.mute(targetUserId, muted, isSpeaking(targetUserId))
    else this.muting.muteAll(muted, [...this.people.keys()].filter(isSpeaking))
    this.tellAll({ action: 'muteUser', muteType: targetUserId ? 'single' : 'all', muted, targetUserId })
  }

  silence(userId: string, targetUserId: string, chatMuted: boolean) {
    if (chatMuted) this.silenced.add(targetUserId)
    else this.silenced.delete(targetUserId)
    this.tellAll({ action: 'userChatMuted', userId, targetUserId, chatMuted })
  }

  ban(userId: string, targetUserId: string) {
    this.banned.add(targetUserId)
    this.tellAll({ action: 'userBlacklisted', userId, targetUserId, blacklisted: true })
    this.leave(targetUserId)
  }

  remove(targetUserId: string) {
    this.endStay(targetUserId, 'removed')
    this.tellAll({ action: 'userRemoved', targetUserId })
    this.leave(targetUserId)
  }

  setRole(userId: string, targetUserId: string, role: 'admin' | 'guest') {
    if (role === 'admin') this.admins.add(targetUserId)
    else this.admins.delete(targetUserId)
    this.tellAll({ action: 'roleChanged', userId, targetUserId, role })
  }

  transferHost(newHostId: string) {
    this.hostId = newHostId
    this.admins.delete(newHostId)
    this.tellAll({ action: 'hostTransferred', newHostId })
    this.watchHost()
  }

  stopShare(userId: string) {
    if (this.sharing.sharerId !== userId) return
    this.sharing.end()
    const stream = this.streams.get(userId)
    if (stream) stream.streamType = 'camera'
    this.tellAll({ action: 'screenShareForceStop', forcedStopUserId: userId })
  }

  say(senderId: string, line: ChatLine) {
    if (this.silenced.has(senderId)) return
    const said = { ...line, messageId: this.world.newId(), senderId, timestamp: this.world.clock.now() }
    this.chat.push(said)
    if (this.chat.length > CHAT_HISTORY) this.chat.shift()
    this.tellAll({ action: 'chatMessage', ...said })
  }

  tellChat(userId: string, limit: number) {
    this.people
      .get(userId)
      ?.seat.tell({ action: 'chatHistory', roomId: this.roomId, chatMessages: this.chat.slice(-limit) })
  }

  end() {
    this.world.rooms.forget(this.roomId)
    this.transcription?.stop()
    void this.recording?.stop()
    // The phones ask for the ended meeting as soon as they hear of the end.
    if (this.meeting) this.world.meetings.end(this.meeting)
    this.tellAll({ action: 'roomDestroyed' })
    this.people.clear()
    this.watchHost()
  }

  private endStay(userId: string, reason: string) {
    const stayId = this.visitors.get(userId)
    if (stayId) this.endedStays.set(`${userId} ${stayId}`, reason)
  }

  private noteName({ userId, nickname = '' }: Person) {
    this.meeting?.attendees.set(userId, nickname)
  }

  /** Why somebody may not come in; phones know some of these words. */
  private refusalOf(userId: string): string | undefined {
    const { meeting, world } = this
    if (this.banned.has(userId)) return 'blacklisted'
    if (!meeting) return
    if (isOver(meeting)) return '会议已结束'
    if (!world.meetings.isAdmitted(userId, meeting)) return 'password'
  }

  private reject(userId: string, seat: Seat, reason: string) {
    seat.tell({ action: 'joinRejected', roomId: this.roomId, userId, reason })
  }

  /** Whoever comes back after a cut keeps the microphone as it was, unless it was to be closed meanwhile. */
  private muteNewcomer(userId: string, seat: Seat) {
    const isLeader = this.roleOf(userId) !== 'guest'
    const { muteOnEntryMode = MuteOnEntryMode.disabled } = this.meeting ?? {}
    const mutesNew =
      muteOnEntryMode === MuteOnEntryMode.enabled ||
      (muteOnEntryMode === MuteOnEntryMode.autoWhenLarge && this.people.size > LARGE)
    const held = this.muting.heldAgainst(userId, isLeader)
    if (!held.length && mutesNew && !isLeader && !this.visitors.has(userId)) held.push('single')
    for (const muteType of held)
      seat.tell({ action: 'muteUser', roomId: this.roomId, muteType, muted: true, targetUserId: userId })
  }

  /**
   * Once the host has been away for a minute, an administrator leads, or else whoever came first. Otherwise nobody
   * could ever speak again after a muting of all. A host who hasn't come yet is waited for.
   */
  private watchHost() {
    const { hostId, people, visitors } = this
    const isAway = hostId !== undefined && visitors.has(hostId) && !people.has(hostId)
    if (!isAway || !people.size) {
      this.succession?.()
      this.succession = undefined
      return
    }
    this.succession ??= this.world.clock.after(HOST_AWAY_MS, () => {
      const present = [...visitors.keys()].filter((userId) => people.has(userId))
      this.transferHost(present.find((userId) => this.admins.has(userId)) ?? present[0]!)
    })
  }

  /** What a phone says that it sends, as far as it may. */
  private allowed<S extends Stream>(userId: string, stream: S): S {
    if (stream.hasAudio === false) this.muting.forget(userId)
    if (!stream.streamType) return stream
    const wantsToShare = stream.streamType === 'screen'
    if (this.sharing.allows(userId, wantsToShare) || !wantsToShare) return stream
    const { sharerId: screenSharerId } = this.sharing
    const { roomId } = this
    this.people
      .get(userId)
      ?.seat.tell({ action: 'screenShareForceStop', roomId, screenSharerId, forcedStopUserId: userId })
    return { ...stream, streamType: 'camera' }
  }

  /** Only one person can share a screen: a new share ends the former one. */
  private followShare(userId: string) {
    const { sharing } = this
    const isSharing = this.has(userId) && this.streams.get(userId)?.streamType === 'screen'
    if (isSharing === (sharing.sharerId === userId)) return
    if (!isSharing) {
      sharing.stop()
      return this.tellAll({ action: 'screenShareStopped', screenSharerId: userId })
    }
    const former = sharing.begin(userId)
    if (former) {
      this.streams.get(former)!.streamType = 'camera'
      this.tellAll({ action: 'screenShareForceStop', screenSharerId: userId, forcedStopUserId: former })
    }
    this.tellAll({ action: 'screenShareStarted', screenSharerId: userId })
  }

  private view(userId: string) {
    const { nickname, faceUrl } = this.people.get(userId)!
    return {
      userId,
      nickname,
      faceUrl,
      hasAudio: false,
      hasVideo: false,
      ...this.streams.get(userId),
      role: this.roleOf(userId),
      chatMuted: this.silenced.has(userId),
    }
  }

  tellAll(message: Message) {
    this.tellOthers(undefined, message)
  }

  private tellOthers(exceptId: string | undefined, message: Message) {
    for (const { userId, seat } of [...this.people.values()])
      if (userId !== exceptId) seat.tellAsAll({ ...message, roomId: this.roomId })
  }
}
