import { Apis } from '@/api/Apis'
import type { CallOptions } from '@/api/Http'
import { MemberInfoDto } from '@/api/records/MemberInfoDto'
import { UserInfo } from '@/api/records/UserInfo'
import { preferences } from '@/platform/preferences/preferences'

export interface UserRecords {
  userInfo: UserInfo
  memberInfo: MemberInfoDto
}

/** The current user's records, and the copies that show him at the next start before the server has answered. */
export const userRecords = {
  async load(options?: CallOptions): Promise<UserRecords> {
    const [userInfo, memberInfo] = await Promise.all([
      Apis.userInfoPerson(options),
      Apis.userMemberInfoPerson(options),
    ])
    return { userInfo, memberInfo }
  },

  readCopy(): UserRecords | null {
    const userInfo = preferences.read('user_info', UserInfo)
    const memberInfo = preferences.read('member_info', MemberInfoDto)
    return userInfo && memberInfo ? { userInfo, memberInfo } : null
  },

  writeCopy({ userInfo, memberInfo }: Partial<UserRecords>) {
    if (userInfo) preferences.set('user_info', userInfo)
    if (memberInfo) preferences.set('member_info', memberInfo)
  },

  removeCopy() {
    preferences.remove('user_info')
    preferences.remove('member_info')
  },
}
