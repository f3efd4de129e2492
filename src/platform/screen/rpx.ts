import { px } from './px'

/** A length of the 750-wide design in real pixels: `rpx(750)` is the application's whole width. */
export const rpx = (units: number) => px(units / 2)
