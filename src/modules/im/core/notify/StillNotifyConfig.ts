import { ExUtil } from '@/core/common/ExUtil'

/** What of a muted group makes itself known all the same. */
export interface StillNotifyConfig {
  stillNotifyAtMe: boolean
  stillNotifyAtAll: boolean
  stillNotifyAnnouncement: boolean
  /** People whose every message does. */
  memberIDs: string[]
}

const SWITCHES = [
  { key: 'stillNotifyAtMe', label: '@我' },
  { key: 'stillNotifyAtAll', label: '@所有人' },
  { key: 'stillNotifyAnnouncement', label: '群公告' },
] as const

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
      memberIDs: members.flatMap((member) => (typeof member?.userID === 'string' && member.userID) || []),
    }
  },

  /** In words: @我、@所有人和2位关注成员. */
  summary(ex: string): string {
    const config = StillNotifyConfig.fromEx(ex)
    const parts: string[] = SWITCHES.filter(({ key }) => config[key]).map(({ label }) => label)
    if (config.memberIDs.length > 0) parts.push(`${config.memberIDs.length}位关注成员`)
    const last = parts.pop() ?? '未设置'
    return parts.length > 0 ? `${parts.join('、')}和${last}` : last
  },
}
