import { find } from '@/platform/registry'
import { UserInfoService } from './UserInfoService'

/** One that comes later closes the login page. */
export const isSignedIn = (): Promise<boolean> => find(UserInfoService).isRestored()
