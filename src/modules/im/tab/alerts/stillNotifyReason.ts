import type { StillNotifyConfig } from '@/modules/im/records/conversations/StillNotifyConfig'
import { ContentType, SessionType } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'
import { mentionsAll, mentionsMe } from './mentions'

export type StillNotifyReason = 'atMe' | 'atAll' | 'announcement' | 'followedMember'

/** Why a message of a muted conversation still alerts the user; null if it doesn't. Only groups have exceptions. */
export function stillNotifyReason(
  config: StillNotifyConfig,
  message: Message,
  me: string,
): StillNotifyReason | null {
  if (message.sessionType !== SessionType.group) return null
  if (config.stillNotifyAtMe && mentionsMe(message, me)) return 'atMe'
  if (config.stillNotifyAtAll && mentionsAll(message)) return 'atAll'
  if (config.stillNotifyAnnouncement && message.contentType === ContentType.announcement)
    return 'announcement'
  return config.members.some(({ userID }) => userID === message.sendID) ? 'followedMember' : null
}
