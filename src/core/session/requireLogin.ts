import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { LoginSession } from './LoginSession'
import { openLogin } from './openLogin'

interface Options {
  /** False for a tap that is over when the login page opens: the answer is no at once. */
  waits?: boolean
}

/** For what needs an account: opens the login page for a guest, and answers whether somebody has signed in. */
export async function requireLogin({ waits = true }: Options = {}): Promise<boolean> {
  if (await find(LoginSession).isRestored()) return true
  const answer = openLogin()
  return waits && answer
}

/**
 * Does what needs an account. A guest gets the login page instead, is back here after it and taps again. A link to a
 * page of the user's own (`isPersonal`) needs it only for that: without it the login leads on to the page.
 */
export async function ifSignedIn(act: () => unknown) {
  // A remembered login may take seconds to be restored, and the user may be elsewhere by then.
  const isIn = find(LoginSession).isLoggedIn || (await nav.ifStillHere(requireLogin({ waits: false })))
  if (isIn) await act()
}
