import type { PointerEvent } from 'react'

/** What makes a bar the one that shows how far a film is, and moves it along. */
export const progressSlider = (positionMs: number, durationMs: number) =>
  ({
    role: 'slider',
    'aria-label': '播放进度',
    'aria-valuemin': 0,
    'aria-valuemax': Math.round(durationMs / 1000),
    'aria-valuenow': Math.round(positionMs / 1000),
    tabIndex: 0,
    'data-own-gesture': true,
  }) as const

/** Where on the bar the finger is, from 0 to 1. */
export function partUnder({ currentTarget, clientX }: PointerEvent): number {
  const { left, width } = currentTarget.getBoundingClientRect()
  return Math.min(1, Math.max(0, (clientX - left) / width))
}
