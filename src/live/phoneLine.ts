import { Occupation } from '@/platform/state/Occupation'

/** Whether this phone is in a call or a meeting, or rings. While it is, it neither rings for another nor begins one. */
export const phoneLine = new Occupation()
