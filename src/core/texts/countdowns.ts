/** What is left, in ms: its whole days, and the rest in two digits each. */
export function countdownParts(left: number) {
  const seconds = Math.max(0, Math.floor(left / 1000))
  const twoDigits = (value: number) => String(value % 60).padStart(2, '0')
  return {
    days: Math.floor(seconds / 86_400),
    hours: String(Math.floor(seconds / 3600) % 24).padStart(2, '0'),
    minutes: twoDigits(Math.floor(seconds / 60)),
    seconds: twoDigits(seconds),
  }
}

/** 2:05:09, with as many hours as there are. */
export function clockText(left: number): string {
  const { days, hours, minutes, seconds } = countdownParts(left)
  return `${days * 24 + Number(hours)}:${minutes}:${seconds}`
}

/** 3天4时00分09秒 */
export function daysText(left: number): string {
  const { days, hours, minutes, seconds } = countdownParts(left)
  return `${days}天${Number(hours)}时${minutes}分${seconds}秒`
}
