import { Occupation } from '@/platform/state/Occupation'

/** Whether this phone is in a call or a meeting, or rings: it doesn't ring for another one then, and begins none. */
export const phoneLine = new Occupation()
