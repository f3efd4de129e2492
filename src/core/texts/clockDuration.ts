/** Minutes and seconds, however long it lasts: 01:05, 100:00. */
export const clockDuration = (seconds: number) =>
  [Math.floor(seconds / 60), Math.floor(seconds % 60)].map((part) => String(part).padStart(2, '0')).join(':')
