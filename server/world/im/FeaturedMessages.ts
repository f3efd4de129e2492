import { ContentType, ErrorCode, groupConversationID, Role } from '@/platform/im_engine/codes'
import { ImError } from '@/platform/im_engine/ImError'
import { type KeptMessage, keptMessage } from '../keptMessage'
import type { World } from '../World'

/** A message of a group. */
interface Place {
  groupId: string
  messageId: string
}

interface FeaturedMessage extends KeptMessage, Place {
  id: string
  createTime: number
}

const KINDS: (number | undefined)[] = [
  ContentType.text,
  ContentType.picture,
  ContentType.voice,
  ContentType.video,
  ContentType.file,
  ContentType.atText,
]

/**
 * What the owners and administrators of groups have marked as worth keeping, newest first. The first argument of each
 * action is the acting user.
 */
export class FeaturedMessages {
  private records: FeaturedMessage[] = []

  constructor(private readonly world: World) {}

  /** The featured messages of a group, for its members only. Messages that were taken back since are left out. */
  of(userID: string, groupID: string): FeaturedMessage[] {
    this.world.im.groups.get(groupID).checkMember(userID)
    const ofGroup = this.records.filter(({ groupId }) => groupId === groupID)
    return ofGroup.filter((record) => this.find(record)?.contentType !== ContentType.revoked)
  }

  /** Marking a message again changes nothing. */
  add(userID: string, place: Place) {
    if (this.addAll(userID, [place]) === 0) throw new ImError(ErrorCode.notFound)
  }

  /** Marks several messages and answers how many are marked now. Messages that don't exist any more are skipped. */
  addAll(userID: string, places: Place[]): number {
    for (const { groupId } of places) this.world.im.groups.get(groupId).checkRole(userID, Role.admin)
    return places.filter((place) => this.keep(place)).length
  }

  remove(userID: string, id: string) {
    const record = this.records.find((one) => one.id === id)
    if (!record) return
    this.world.im.groups.get(record.groupId).checkRole(userID, Role.admin)
    this.records = this.records.filter((one) => one !== record)
  }

  /** Keeps what was really said there, not what the caller says of it. */
  private keep({ groupId, messageId }: Place): boolean {
    if (this.records.some((one) => one.groupId === groupId && one.messageId === messageId)) return true
    const message = this.find({ groupId, messageId })
    if (!message || !KINDS.includes(message.contentType)) return false
    const [id, createTime] = [this.world.newId(), this.world.clock.now()]
    this.records.unshift({ ...keptMessage(message), id, groupId, messageId, createTime })
    return true
  }

  private find({ groupId, messageId }: Place) {
    return this.world.im.messages.find(groupConversationID(groupId), messageId)
  }
}
