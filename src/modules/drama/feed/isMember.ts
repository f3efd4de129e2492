import type { UserInfoService } from '@/core/session/UserInfoService'
import { clock } from '@/platform/time/clock'
import { readTime } from '@/platform/time/readTime'

/** Whether somebody is signed in whose membership runs. One whose end can't be read does. */
export function isMember({ isLoggedIn, memberInfo }: Pick<UserInfoService, 'isLoggedIn' | 'memberInfo'>) {
  if (!isLoggedIn || !memberInfo?.memberLevel || memberInfo.memberLevelId === '0') return false
  return !(readTime(memberInfo.expireTime ?? '') < clock.now)
}
