/** A moment, in ms, as local time in a pattern made of yyyy, MM, dd, HH, mm and ss: "MM月dd日 HH:mm". */
export function formatTime(moment: number, pattern: string): string {
  const date = new Date(moment)
  const parts: Record<string, number> = {
    yyyy: date.getFullYear(),
    MM: date.getMonth() + 1,
    dd: date.getDate(),
    HH: date.getHours(),
    mm: date.getMinutes(),
    ss: date.getSeconds(),
  }
  return pattern.replace(/yyyy|MM|dd|HH|mm|ss/g, (part) => String(parts[part]).padStart(part.length, '0'))
}
