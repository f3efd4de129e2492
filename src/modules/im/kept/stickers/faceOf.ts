const FIRST_FACE = 0x1f600
const LAST_CHARACTER = 0x10ffff

/** The face with this number, which every phone has; 😀 is 0. undefined for other numbers, such as -1. */
export function faceOf(index: number | null): string | undefined {
  if (index === null || !Number.isInteger(index) || index < 0 || FIRST_FACE + index > LAST_CHARACTER) return
  return String.fromCodePoint(FIRST_FACE + index)
}
