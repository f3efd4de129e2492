import { px } from '@/platform/screen/px'

const WIDTH = 120
const SCREEN_WIDTH = 375

type Size = { width: number; height: number }

/**
 * How large a picture is in a chat, in real pixels: small ones keep their size, all others have the same width. A very
 * high picture shows only a square part, and so does one of unknown size.
 */
export function pictureBox({ width, height }: Size): Size {
  const full = px(WIDTH)
  if (!width || !height) return { width: full, height: full }
  const box = width < full ? { width, height } : { width: full, height: (full * height) / width }
  // `screen.height` stays the same when the keyboard opens.
  const highest = (2 * full * screen.height) / px(SCREEN_WIDTH)
  return box.height > highest ? { ...box, height: box.width } : box
}
