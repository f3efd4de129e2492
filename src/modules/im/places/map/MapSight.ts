import type { Position } from '@/platform/currentPosition'

/** Where a map stands; without a `zoom` it keeps its own. */
export interface MapSight extends Position {
  zoom?: number
}
