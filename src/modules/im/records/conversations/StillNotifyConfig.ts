import { exFields } from '@/modules/im/records/exFields'
import { type GroupMembersInfo, groupMembersInfoSchema } from '@/platform/im_engine/records'

/** Which messages of a muted group still alert the user. */
export interface StillNotifyConfig {
  stillNotifyAtMe: boolean
  stillNotifyAtAll: boolean
  stillNotifyAnnouncement: boolean
  /** The members whose messages always do. The records are from the day on which they were chosen. */
  members: GroupMembersInfo[]
}

export const STILL_NOTIFY_SWITCHES = [
  { key: 'stillNotifyAtMe', label: '@我' },
  { key: 'stillNotifyAtAll', label: '@所有人' },
  { key: 'stillNotifyAnnouncement', label: '群公告' },
] as const
export type StillNotifySwitch = (typeof STILL_NOTIFY_SWITCHES)[number]['key']

/** This is stored in the conversation's `ex`. */
export const StillNotifyConfig = {
  /** All switches are on unless they were switched off. */
  fromEx(ex: string): StillNotifyConfig {
    const values = exFields.read(ex)
    const members = Array.isArray(values.stillNotifyMembers) ? values.stillNotifyMembers : []
    return {
      stillNotifyAtMe: values.stillNotifyAtMe !== false,
      stillNotifyAtAll: values.stillNotifyAtAll !== false,
      stillNotifyAnnouncement: values.stillNotifyAnnouncement !== false,
      members: members.flatMap((member) => {
        const { data } = groupMembersInfoSchema.safeParse(member)
        // With what only other phones write into it.
        return data?.userID ? { ...member, ...data } : []
      }),
    }
  },

  /** The choice as text: @我、@所有人和2位关注成员. */
  summary(ex: string): string {
    const config = StillNotifyConfig.fromEx(ex)
    const parts: string[] = STILL_NOTIFY_SWITCHES.filter(({ key }) => config[key]).map(({ label }) => label)
    if (config.members.length > 0) parts.push(`${config.members.length}位关注成员`)
    const last = parts.pop() ?? '未设置'
    return parts.length > 0 ? `${parts.join('、')}和${last}` : last
  },
}
