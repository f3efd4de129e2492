/** Minutes and seconds, also of a long video: 100:00. */
export const videoDuration = (seconds: number) =>
  [Math.floor(seconds / 60), Math.floor(seconds % 60)].map((part) => String(part).padStart(2, '0')).join(':')
