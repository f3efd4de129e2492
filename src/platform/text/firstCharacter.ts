import { firstCharacters } from './firstCharacters'

/** The first character as people see it. Empty for a blank text. */
export const firstCharacter = (text: string) => firstCharacters(text.trim(), 1)
