import { dragScrollers } from './dragScrollers'
import { turnByWheel } from './turnByWheel'

/** What a finger moves natively, a pressed mouse and the wheel move too. */
export function followMouse() {
  dragScrollers()
  turnByWheel()
}
