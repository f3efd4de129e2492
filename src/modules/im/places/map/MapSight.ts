import type { Position } from '@/platform/currentPosition'

/** The middle of a map and how near it looks. Without a `zoom`, the map keeps its present one. */
export interface MapSight extends Position {
  zoom?: number
}
