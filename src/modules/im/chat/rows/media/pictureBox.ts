import { px } from '@/platform/screen/px'

const WIDTH = 120
const SCREEN_WIDTH = 375

type Size = { width: number; height: number }

/**
 * How large a picture stands in a chat, in real pixels: small ones as they are, all others equally wide. One that would
 * tower over the chat shows a square of itself, as does one whose size nobody knows.
 */
export function pictureBox({ width, height }: Size): Size {
  const full = px(WIDTH)
  if (!width || !height) return { width: full, height: full }
  const box = width < full ? { width, height } : { width: full, height: (full * height) / width }
  // The whole screen's height: the keyboard takes nothing from it.
  const highest = (2 * full * screen.height) / px(SCREEN_WIDTH)
  return box.height > highest ? { ...box, height: box.width } : box
}
