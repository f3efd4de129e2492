import { px } from '@/platform/screen/px'

/** Whether a finger came down in the outer `part` of the page, on either side. */
export function isAtEdge(x: number, part: number) {
  const width = px(375)
  return x <= width * part || x >= width * (1 - part)
}
