import { showRing } from '@/design/overlay/showRing'
import { whileLoading } from '@/design/overlay/whileLoading'
import type { UserProfile } from '@/modules/im/records/people/UserProfile'
import { userProfileOf } from '@/modules/im/records/people/userProfileOf'
import type { Lifecycle } from '@/platform/registry'

/** The details that another person has given about themselves. */
export class PersonalInfoController implements Lifecycle {
  readonly userInfo: UserProfile

  constructor(userID: string) {
    this.userInfo = userProfileOf(userID)
  }

  /** Usually the panel that leads here has loaded them already. */
  onInit() {
    if (!this.userInfo.isComplete) void whileLoading(() => this.userInfo.load(), { look: showRing })
  }
}
