import { whileLoading } from '@/design/overlay/whileLoading'
import { nav } from '@/platform/navigation'

/** Mini-programs' code is loaded when one is opened. Answers nothing if the user has gone elsewhere meanwhile. */
export const loadApplets = async () =>
  (await nav.ifStillHere(whileLoading(() => import('./applets'))))?.applets
