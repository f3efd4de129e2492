import type { StillNotifyConfig } from '@/modules/im/records/conversations/StillNotifyConfig'
import { AT_ALL, ContentType, SessionType } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'

export type StillNotifyReason = 'atMe' | 'atAll' | 'announcement' | 'followedMember'

export const mentionsMe = ({ atTextElem }: Message, me: string): boolean =>
  atTextElem !== undefined && (atTextElem.isAtSelf || atTextElem.atUserList.includes(me))

/** Some devices write "atAllTag" instead of `AT_ALL`. */
export const mentionsAll = ({ atTextElem }: Message): boolean =>
  atTextElem?.atUserList.some((id) => id === AT_ALL || id === 'atAllTag') ?? false

export const MuteNotifyPolicy = {
  /** Why a message of a muted conversation still alerts the user; null if it doesn't. Only groups have exceptions. */
  evaluate(config: StillNotifyConfig, message: Message, me: string): StillNotifyReason | null {
    if (message.sessionType !== SessionType.group) return null
    if (config.stillNotifyAtMe && mentionsMe(message, me)) return 'atMe'
    if (config.stillNotifyAtAll && mentionsAll(message)) return 'atAll'
    if (config.stillNotifyAnnouncement && message.contentType === ContentType.announcement)
      return 'announcement'
    return config.members.some(({ userID }) => userID === message.sendID) ? 'followedMember' : null
  },
}
