const LINES = 40
const CHARACTERS = 2000

/** The start of a text that would fill several screens; all others whole. */
export function foldedText(text: string): string {
  // The limit spares reading a huge text to its end.
  const lines = text.split('\n', LINES + 1)
  const start = lines.length > LINES ? lines.slice(0, LINES).join('\n') : text
  return start.length > CHARACTERS ? start.slice(0, CHARACTERS) : start
}
