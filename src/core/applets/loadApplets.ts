import { whileLoading } from '@/design/overlay/whileLoading'
import { nav } from '@/platform/navigation'

/** The code for mini-programs is loaded only when one is opened. Answers nothing if the user has gone elsewhere meanwhile. */
export const loadApplets = async () =>
  (await nav.ifStillHere(whileLoading(() => import('./applets'))))?.applets
