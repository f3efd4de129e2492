import { isSignedIn } from './isSignedIn'
import { openLogin } from './openLogin'

/** For what needs an account: has the user sign in first, and answers whether he did. */
export const requireLogin = async (): Promise<boolean> => (await isSignedIn()) || openLogin()
