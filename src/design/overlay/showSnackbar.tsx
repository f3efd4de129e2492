import { float } from '@/platform/navigation'
import { Snackbar } from './Snackbar'

const SHOWN_MS = 3000
let last = new AbortController()

/** Tells something at the bottom of the screen, for a moment; a new one takes the place of the one that is up. */
export function showSnackbar(title: string, message: string) {
  last.abort()
  const life = new AbortController()
  last = life
  setTimeout(() => life.abort(), SHOWN_MS)
  float(<Snackbar title={title} message={message} />, { signal: life.signal, aboveDialogs: true })
}
