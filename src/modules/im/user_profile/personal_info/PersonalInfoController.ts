import type { Lifecycle } from '@/platform/registry'
import { LoadingView } from '@/x_app_design/overlay/LoadingView'
import type { UserProfile } from '../UserProfile'
import { userProfileOf } from '../userProfileOf'

/** What another person tells about himself. */
export class PersonalInfoController implements Lifecycle {
  readonly userInfo: UserProfile

  constructor(userID: string) {
    this.userInfo = userProfileOf(userID)
  }

  /** The panel that led here has mostly asked already. */
  onInit() {
    if (!this.userInfo.isComplete) void LoadingView.wrap(() => this.userInfo.load())
  }
}
