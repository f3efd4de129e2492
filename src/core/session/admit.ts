import { isSignedIn } from './isSignedIn'
import { openLogin } from './openLogin'

/** Whether somebody is signed in. Opens the login page for a guest, whose tap is over with that. */
export async function admit(): Promise<boolean> {
  if (await isSignedIn()) return true
  void openLogin()
  return false
}
