import { px } from '@/platform/screen/px'

const WIDTH = 120
/** The least width and height: a finger can still hit it. */
const LEAST = 32
const SCREEN_WIDTH = 375

type Size = { width: number; height: number }

/**
 * How large a picture is in a chat, in real pixels: small ones keep their size, all others have the same width. A very
 * high picture shows only a square part, and so does one of unknown size; a very wide or tiny one fills a box of the
 * least size.
 */
export function pictureBox({ width, height }: Size): Size {
  const full = px(WIDTH)
  if (!width || !height) return { width: full, height: full }
  const box = width < full ? { width, height } : { width: full, height: (full * height) / width }
  // `screen.height` stays the same when the keyboard opens.
  const highest = (2 * full * screen.height) / px(SCREEN_WIDTH)
  const shown = box.height > highest ? box.width : box.height
  return { width: Math.max(box.width, px(LEAST)), height: Math.max(shown, px(LEAST)) }
}
