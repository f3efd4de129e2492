/*
 * Splits seconds into units and leaves out those that count zero: 3725 is 1 × 3600 + 2 × 60 + 5.
 */
import { imTexts } from '@/design/strings/imTexts'

/**
 * Must go from the longest to the shortest, because each unit divides what the one before has
 * left.
 */
const UNITS = [
  ['day', 86_400],
  ['hours', 3600],
  ['minute', 60],
  ['seconds', 1],
] as const

/** How long somebody is muted, as text: 1小时2分钟5秒. */
export function mutedTime(seconds: number): string {
  let rest = seconds
  return UNITS.map(([unit, length]) => {
    const count = Math.floor(rest / length)
    rest %= length
    return count ? count + imTexts[unit] : ''
  }).join('')
}
