const LINES = 40
const CHARACTERS = 2000

/** The beginning of a text that would fill several screens. Shorter texts are returned whole. */
export function foldedText(text: string): string {
  // The limit keeps `split` from going through all of a huge text.
  const lines = text.split('\n', LINES + 1)
  const start = lines.length > LINES ? lines.slice(0, LINES).join('\n') : text
  return start.length > CHARACTERS ? start.slice(0, CHARACTERS) : start
}
