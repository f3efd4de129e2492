import { imTexts } from '@/design/strings/imTexts'
import type { Texts } from '@/design/strings/zh'
import { ContentType } from '@/platform/im_engine/codes'
import type { GroupMembersInfo, Message } from '@/platform/im_engine/records'
import { getGroupMemberShowName } from './getGroupMemberShowName'
import { mutedTime } from './mutedTime'

/** A piece of a notice. If it has a `member`, it is that person's name, and a tap opens their profile. */
interface NoticePart {
  text: string
  member?: GroupMembersInfo
}

/** The details of an event that the sentences need. */
interface Detail {
  opUser?: GroupMembersInfo
  quitUser?: GroupMembersInfo
  entrantUser?: GroupMembersInfo
  newGroupOwner?: GroupMembersInfo
  mutedUser?: GroupMembersInfo
  kickedUserList?: GroupMembersInfo[]
  invitedUserList?: GroupMembersInfo[]
  mutedSeconds?: number
  group?: { groupName?: string; notification?: string }
  isPrivate?: boolean
  text?: string
}

/** The sentence for each notice, and the details that fill its gaps. */
const SENTENCES: Record<number, [sentence: keyof Texts, ...places: (keyof Detail)[]]> = {
  [ContentType.friendAdded]: ['friendAddedNtf'],
  [ContentType.groupCreated]: ['createGroupNtf', 'opUser'],
  [ContentType.groupInfoSet]: ['editGroupInfoNtf', 'opUser'],
  [ContentType.memberQuit]: ['quitGroupNtf', 'quitUser'],
  [ContentType.ownerChanged]: ['transferredGroupNtf', 'opUser', 'newGroupOwner'],
  [ContentType.memberKicked]: ['kickedGroupNtf', 'kickedUserList', 'opUser'],
  [ContentType.memberInvited]: ['invitedJoinGroupNtf', 'opUser', 'invitedUserList'],
  [ContentType.memberEntered]: ['joinGroupNtf', 'entrantUser'],
  [ContentType.groupDismissed]: ['dismissGroupNtf', 'opUser'],
  [ContentType.memberMuted]: ['muteMemberNtf', 'mutedUser', 'opUser', 'mutedSeconds'],
  [ContentType.memberUnmuted]: ['muteCancelMemberNtf', 'mutedUser', 'opUser'],
  [ContentType.groupMuted]: ['muteGroupNtf', 'opUser'],
  [ContentType.groupUnmuted]: ['muteCancelGroupNtf', 'opUser'],
  [ContentType.memberInfoSet]: ['memberInfoChangedNtf', 'opUser'],
  [ContentType.groupRenamed]: ['whoModifyGroupName', 'opUser', 'group'],
}

/**
 * The text of a friend or group notice in pieces, so that a chat can make the names tappable. null for other messages,
 * and if the sentence or one of its details is missing.
 */
export function noticeParts(message: Message, me: string): NoticePart[] | null {
  try {
    const detail: Detail = JSON.parse(message.notificationElem?.detail || '{}') ?? {}
    detail.invitedUserList ??= []
    switch (message.contentType) {
      case ContentType.systemNotice:
        return [part(detail.text)]
      case ContentType.announcement:
        return [part(detail.group?.notification ?? '')]
      case ContentType.privateChat:
        return [part(detail.isPrivate ? imTexts.openPrivateChatNtf : imTexts.closePrivateChatNtf)]
      case ContentType.groupInfoSet:
        if (detail.group?.notification) return [part(detail.group.notification)]
    }
    const [sentence, ...places] = SENTENCES[message.contentType] ?? []
    if (!sentence) return null
    return imTexts[sentence]
      .split('%s')
      .flatMap((text, at) => {
        const place = places[at]
        return [part(text), ...(place ? fillPlace(place, detail, me) : [])]
      })
      .filter(({ text }) => text)
  } catch {
    return null
  }
}

function fillPlace(place: keyof Detail, detail: Detail, me: string): NoticePart[] {
  if (place === 'group') return [part(detail.group?.groupName ?? '')]
  if (place === 'mutedSeconds') return [part(mutedTime(detail.mutedSeconds ?? 0))]
  const people = [detail[place]].flat() as GroupMembersInfo[]
  return people.flatMap((member, at) => {
    const name = part(getGroupMemberShowName(member, me), member)
    return at ? [part('、'), name] : [name]
  })
}

/** The detail comes from outside, so anything but a text is left out. */
function part(text: unknown, member?: GroupMembersInfo): NoticePart {
  if (typeof text !== 'string') throw new TypeError('no text')
  return { text, member }
}
