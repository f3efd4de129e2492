import * as z from 'zod/mini'
import { whole } from '../atoms'

/** A moment in ms since 1970; the server may tell it in seconds. */
const moment = /*#__PURE__*/ z.pipe(
  whole,
  /*#__PURE__*/ z.transform((time) => (Math.abs(time) < 1e12 ? time * 1000 : time)),
)

/**
 * When a venue sells. `gmtStart` and `gmtEnd` are its own window, the online times are the time for orders; an online
 * time of 0 means that orders can be placed in the whole window.
 */
export const saleWindow = {
  gmtStart: moment,
  gmtEnd: moment,
  onlineGmtStart: moment,
  onlineGmtEnd: moment,
}

export type SaleWindow = Record<keyof typeof saleWindow, number>
