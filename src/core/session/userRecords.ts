import { Apis } from '@/api/Apis'
import type { CallOptions } from '@/api/Http'
import { Member } from '@/api/records/Member'
import { UserInfo } from '@/api/records/UserInfo'
import { preferences } from '@/platform/preferences/preferences'

export interface UserRecords {
  userInfo: UserInfo
  memberInfo: Member
}

/**
 * The current user's records, and the copies that show at the next start before the server has answered. The device
 * keeps one person's: those of whoever signed in last, in whichever tab.
 */
export const userRecords = {
  async load(options?: CallOptions): Promise<UserRecords> {
    const [userInfo, memberInfo] = await Promise.all([
      Apis.userInfoPerson(options),
      Apis.userMemberInfoPerson(options),
    ])
    return { userInfo, memberInfo }
  },

  readCopy(person: string): UserRecords | null {
    const userInfo = readUserInfo()
    const memberInfo = preferences.read('member_info', Member)
    return userInfo?.id === person && memberInfo ? { userInfo, memberInfo } : null
  },

  /** Updates the stored copy. Does nothing if the device now stores another person's records. */
  writeCopy(person: string, { userInfo, memberInfo }: Partial<UserRecords>) {
    if ((readUserInfo()?.id ?? person) !== person) return
    if (userInfo) preferences.set('user_info', userInfo)
    if (memberInfo) preferences.set('member_info', memberInfo)
  },

  /** Removes the stored copy. With `person`, only if the copy is that person's. */
  removeCopy(person?: string) {
    if (person !== undefined && readUserInfo()?.id !== person) return
    preferences.remove('user_info')
    preferences.remove('member_info')
  },
}

const readUserInfo = () => preferences.read('user_info', UserInfo)
