const WEIGHTS = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2]

const checkDigit = (digits: string) =>
  '10X98765432'[WEIGHTS.reduce((sum, weight, at) => sum + weight * Number(digits[at]), 0) % 11]

/** Whether a resident identity card can bear this number. */
export const isIdNumber = (text: string) => /^\d{17}[\dX]$/.test(text) && checkDigit(text) === text[17]

/** The number on somebody's made-up card. */
export function idNumberOf(userId: string): string {
  const digits = `33010619950601${userId.slice(-3).padStart(3, '0')}`
  return digits + checkDigit(digits)
}
