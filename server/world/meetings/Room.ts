import { MuteOnEntryMode } from '@/api/records/meeting/NewMeeting'
import type { World } from '../World'
import type { MediaPacket } from './MediaPacket'
import { isOver, type Meeting } from './Meetings'
import { Recording } from './Recording'
import { Transcription } from './Transcription'

export type Role = 'host' | 'admin' | 'guest'
type Message = { action: string; [key: string]: unknown }

/** How the room reaches somebody who is in it: for himself, or together with all others. */
export interface Seat {
  tell(message: object): void
  tellAsAll(message: object): void
}

/** The sound or picture that somebody sends from his phone. */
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
}

interface ChatLine {
  senderName?: string
  senderAvatar?: string | null
  content: string
}

const CHAT_HISTORY = 100
/** With more people than this, meetings can mute everybody who enters. */
const LARGE = 6
/** Somebody still counts as speaking so many ms after his last word. */
const SPEAKING_MS = 2000

/** The room of a call or a meeting: it checks what each person may do, and tells everybody in it what happens. */
export class Room {
  private readonly people = new Map<string, Person>()
  /** Everybody who has ever been here. */
  private readonly visitors = new Set<string>()
  private readonly streams = new Map<string, Stream>()
  private readonly admins = new Set<string>()
  private readonly banned = new Set<string>()
  private readonly silenced = new Set<string>()
  private readonly chat: object[] = []
  /** The moment at which each person was last heard to speak; 0 for somebody who hasn't spoken yet. */
  private readonly spokeAt = new Map<string, number>()
  private sharerId?: string
  private isAllMuted = false
  /** People who may speak although the host has muted everybody. */
  private readonly unmuted = new Set<string>()
  /** The host's id. In a call the host is the first person who comes. */
  private hostId?: string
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

  /** From now on the plan holds, also for those who have come before it was made: they may have led the room, or not be let in. */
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
    for (const userId of this.people.keys()) meeting.guests.add(userId)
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
    return this.sharerId ?? this.hostId
  }

  /**
   * The people who are speaking now. If somebody's sound doesn't pass this server, he counts as speaking while his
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
    const { userId, seat } = person
    const reason = this.refusalOf(userId)
    if (reason) return this.reject(userId, seat, reason)
    const former = this.people.get(userId)?.seat
    // The person has entered with another phone. Both would send under his name and cut each other off.
    if (former && former !== seat) this.reject(userId, former, 'elsewhere')
    this.hostId ??= userId
    this.people.set(userId, person)
    this.muteNewcomer(userId, seat)
    this.visitors.add(userId)
    this.meeting?.guests.add(userId)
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
    if (!this.meeting && !this.people.size) this.world.rooms.forget(this.roomId)
  }

  /** Removes a person whose link has broken. If he has come back over another link, he stays. */
  lose(userId: string, seat: Seat) {
    if (this.seats(userId, seat)) this.leave(userId)
  }

  /** Whether this is where he sits: the phone that came last speaks for him. */
  seats(userId: string, seat?: Seat): boolean {
    return seat !== undefined && this.people.get(userId)?.seat === seat
  }

  publish(userId: string, stream: Stream) {
    this.streams.set(userId, stream)
    this.tellAll({ action: 'streamPublished', ...this.view(userId) })
    this.followShare(userId)
  }

  unpublish(userId: string) {
    if (!this.streams.delete(userId)) return
    this.tellAll({ action: 'streamUnpublished', ...this.view(userId) })
    this.followShare(userId)
  }

  update(userId: string, { nickname, ...stream }: Stream & { nickname?: string }) {
    const person = this.people.get(userId)!
    person.nickname = nickname ?? person.nickname
    const known = this.streams.get(userId)
    if (known) Object.assign(known, stream)
    this.tellAll({ action: 'streamUpdate', ...this.view(userId) })
    this.followShare(userId)
  }

  /** `targetUserId` names the muted one: phones take a `userId` for him. */
  mute(muted: boolean, targetUserId?: string) {
    if (!targetUserId) {
      this.isAllMuted = muted
      this.unmuted.clear()
    } else if (muted) this.unmuted.delete(targetUserId)
    else this.unmuted.add(targetUserId)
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
  }

  stopShare(userId: string) {
    if (this.sharerId !== userId) return
    this.sharerId = undefined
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

  tellChat(userId: string) {
    this.people
      .get(userId)
      ?.seat.tell({ action: 'chatHistory', roomId: this.roomId, chatMessages: this.chat })
  }

  end() {
    this.world.rooms.forget(this.roomId)
    this.transcription?.stop()
    void this.recording?.stop()
    // The phones ask for the ended meeting as soon as they hear of the end.
    if (this.meeting) this.world.meetings.end(this.meeting)
    this.tellAll({ action: 'roomDestroyed' })
    this.people.clear()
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

  /** Whoever comes back after a cut keeps his microphone as it was, unless all have been muted since. */
  private muteNewcomer(userId: string, seat: Seat) {
    if (this.roleOf(userId) !== 'guest') return
    const { muteOnEntryMode = MuteOnEntryMode.disabled } = this.meeting ?? {}
    const isMuted =
      muteOnEntryMode === MuteOnEntryMode.enabled ||
      (muteOnEntryMode === MuteOnEntryMode.autoWhenLarge && this.people.size > LARGE)
    const muteType = this.isAllMuted && !this.unmuted.has(userId) ? 'all' : 'single'
    if (muteType === 'all' || (isMuted && !this.visitors.has(userId)))
      seat.tell({ action: 'muteUser', roomId: this.roomId, muteType, muted: true, targetUserId: userId })
  }

  /** Only one person can share his screen: a new share ends the former one. */
  private followShare(userId: string) {
    const isSharing = this.has(userId) && this.streams.get(userId)?.streamType === 'screen'
    const former = this.sharerId
    if (isSharing === (former === userId)) return
    if (!isSharing) {
      this.sharerId = undefined
      return this.tellAll({ action: 'screenShareStopped', screenSharerId: userId })
    }
    this.sharerId = userId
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
