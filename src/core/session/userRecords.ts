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
    const userInfo = UserInfo.safeParse(preferences.get('user_info'))
    const memberInfo = MemberInfoDto.safeParse(preferences.get('member_info'))
    return userInfo.success && memberInfo.success
      ? { userInfo: userInfo.data, memberInfo: memberInfo.data }
      : null
  },

  writeCopy({ userInfo, memberInfo }: Partial<UserRecords>) {
    try {
      if (userInfo) preferences.set('user_info', userInfo)
      if (memberInfo) preferences.set('member_info', memberInfo)
    } catch (error) {
      console.warn('Keeping the user for the next start:', error)
    }
  },

  removeCopy() {
    preferences.remove('user_info')
    preferences.remove('member_info')
  },
}
