import { imTexts } from '@/design/strings/imTexts'
import { language } from '@/design/strings/language'
import { clock } from '@/platform/time/clock'
import { formatTime } from '@/platform/time/formatTime'
import { serverTime } from '@/platform/time/serverTime'
import { isSameDay } from './isSameDay'

const DAY_MS = 86_400_000
const WEEKDAYS = ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'] as const

/**
 * The time of a message, as chats and the list of conversations write it. The older it is, the longer the text. Views
 * that show it are observers: at midnight they are drawn again.
 */
export function chatTimeText(moment: number): string {
  const { today } = clock
  const now = serverTime.now
  const time = formatTime(moment, 'HH:mm')
  if (isSameDay(moment, today)) return time
  if (isSameDay(moment, today - 1)) return `${language.isChinese ? '昨天' : 'Yesterday'} ${time}`
  if (isSameWeek(moment, now)) return `${imTexts[WEEKDAYS[new Date(moment).getDay()]!]} ${time}`
  const isThisYear = new Date(moment).getFullYear() === new Date(now).getFullYear()
  if (language.isChinese) return formatTime(moment, isThisYear ? 'MM月dd HH:mm' : 'yyyy年MM月dd HH:mm')
  return formatTime(moment, isThisYear ? 'MM/dd HH:mm' : 'yyyy/MM/dd HH:mm')
}

/**
 * Whether a moment is in the present week, from Monday to Sunday. The last hours before Monday count too, as they are
 * near enough for the name of the day.
 */
function isSameWeek(moment: number, now: number) {
  const weekday = new Date(now).getDay() || 7
  return moment > now - weekday * DAY_MS && moment < now + (8 - weekday) * DAY_MS
}
