/** Whether two moments lie on one day of the local calendar. */
export const isSameDay = (one: number, other: number) =>
  new Date(one).toDateString() === new Date(other).toDateString()
