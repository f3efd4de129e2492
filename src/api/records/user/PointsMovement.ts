import * as z from 'zod/mini'
import { amount, text } from '../atoms'

/** One change of the user's points. */
export const PointsMovement = z.object({
  /** ADD for a gain, anything else for a spending. */
  changeDirection: text,
  /** What it was for. */
  detailName: text,
  integralValue: amount,
  /** Shown as the server sends it. */
  createTime: text,
})
export type PointsMovement = z.infer<typeof PointsMovement>
