import { find } from '@/platform/registry'
import { LoginSession } from './LoginSession'

/** One that comes later closes the login page. */
export const isSignedIn = (): Promise<boolean> => find(LoginSession).isRestored()
