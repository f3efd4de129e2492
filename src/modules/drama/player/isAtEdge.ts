import { px } from '@/platform/screen/px'

/** Whether a finger touched the outer `part` of the page's width, on either side. */
export function isAtEdge(x: number, part: number) {
  const width = px(375)
  return Math.min(x, width - x) <= width * part
}
