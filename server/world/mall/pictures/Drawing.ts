/*
 * Types a drawing as a function from pen to SVG markup.
 */
import type { Pen } from './Pen'

export type Drawing = (pen: Pen) => string
