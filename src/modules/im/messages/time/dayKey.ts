import { formatTime } from '@/platform/time/formatTime'
import { serverTime } from '@/platform/time/serverTime'

/** A day of the local calendar as servers and other phones write it: 2026-03-05. Without a moment it is today. */
export const dayKey = (moment = serverTime.now) => formatTime(moment, 'yyyy-MM-dd')
