import { isSameDay } from '@/modules/im/messages/time/isSameDay'
import { formatTime } from '@/platform/time/formatTime'
import { serverTime } from '@/platform/time/serverTime'

const DAY_MS = 86_400_000
const WEEKDAYS = ['周日', '周一', '周二', '周三', '周四', '周五', '周六']

/** The time of a result: "09:05" for today, "昨天" for yesterday, or the date. `today` is the pattern for today. */
export function hitTime(moment: number, today = 'HH:mm'): string {
  if (!moment) return ''
  return nearTime(moment, today) ?? shortDate(moment)
}

/** The time in a chat's history: "下午 03:07" today, then "昨天", the names of the last week's days, and the date. */
export function historyTime(moment: number): string {
  if (!moment) return ''
  const hour = new Date(moment).getHours()
  const today = `${hour < 12 ? '上午' : '下午'} ${String(hour % 12 || 12).padStart(2, '0')}:mm`
  const isLastWeek = moment > serverTime.now - 7 * DAY_MS
  return nearTime(moment, today) ?? (isLastWeek ? WEEKDAYS[new Date(moment).getDay()]! : shortDate(moment))
}

function nearTime(moment: number, today: string): string | null {
  const now = serverTime.now
  if (isSameDay(moment, now)) return formatTime(moment, today)
  return isSameDay(moment, now - DAY_MS) ? '昨天' : null
}

function shortDate(moment: number): string {
  const date = new Date(moment)
  return `${date.getFullYear()}/${date.getMonth() + 1}/${date.getDate()}`
}
