const characters = new Intl.Segmenter()

/** The first character as people see it: an emoji or flag is one. Empty for a blank text. */
export function firstCharacter(text: string): string {
  return characters.segment(text.trim())[Symbol.iterator]().next().value?.segment ?? ''
}
