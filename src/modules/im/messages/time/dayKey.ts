import { formatTime } from '@/platform/time/formatTime'

/** A day of the local calendar as servers and other phones write it: 2026-03-05. Without a moment it is today. */
export const dayKey = (moment = Date.now()) => formatTime(moment, 'yyyy-MM-dd')
