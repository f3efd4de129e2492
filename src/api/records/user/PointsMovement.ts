import * as z from 'zod/mini'
import { orNull, text } from '../atoms'

/** One change of the user's points. */
export const PointsMovement = z.object({
  /** ADD for a gain, anything else for a spending. */
  changeDirection: text,
  /** What it was for. */
  detailName: text,
  integralValue: orNull(z.number()),
  createTime: text,
})
export type PointsMovement = z.infer<typeof PointsMovement>
