import { ExUtil } from '@/modules/im/records/ExUtil'
import { type GroupMembersInfo, groupMembersInfoSchema } from '@/platform/im_engine/records'

/** What of a muted group makes itself known all the same. */
export interface StillNotifyConfig {
  stillNotifyAtMe: boolean
  stillNotifyAtAll: boolean
  stillNotifyAnnouncement: boolean
  /** People whose every message does, as they were when they were chosen. */
  members: GroupMembersInfo[]
}

export const STILL_NOTIFY_SWITCHES = [
  { key: 'stillNotifyAtMe', label: '@我' },
  { key: 'stillNotifyAtAll', label: '@所有人' },
  { key: 'stillNotifyAnnouncement', label: '群公告' },
] as const
export type StillNotifySwitch = (typeof STILL_NOTIFY_SWITCHES)[number]['key']

/** It lies in the conversation's `ex`. */
export const StillNotifyConfig = {
  /** Whatever isn't switched off is on. */
  fromEx(ex: string): StillNotifyConfig {
    const values = ExUtil.decode(ex) ?? {}
    const members = Array.isArray(values.stillNotifyMembers) ? values.stillNotifyMembers : []
    return {
      stillNotifyAtMe: values.stillNotifyAtMe !== false,
      stillNotifyAtAll: values.stillNotifyAtAll !== false,
      stillNotifyAnnouncement: values.stillNotifyAnnouncement !== false,
      members: members.flatMap((member) => {
        const { data } = groupMembersInfoSchema.safeParse(member)
        return data?.userID ? data : []
      }),
    }
  },

  /** In words: @我、@所有人和2位关注成员. */
  summary(ex: string): string {
    const config = StillNotifyConfig.fromEx(ex)
    const parts: string[] = STILL_NOTIFY_SWITCHES.filter(({ key }) => config[key]).map(({ label }) => label)
    if (config.members.length > 0) parts.push(`${config.members.length}位关注成员`)
    const last = parts.pop() ?? '未设置'
    return parts.length > 0 ? `${parts.join('、')}和${last}` : last
  },
}
