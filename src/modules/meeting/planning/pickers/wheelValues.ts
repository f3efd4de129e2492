export const HOURS = Array.from({ length: 24 }, (_, hour) => hour)
export const MINUTES = Array.from({ length: 12 }, (_, at) => at * 5)
