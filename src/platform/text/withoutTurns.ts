const TURNS = /[\u202a-\u202e\u2066-\u2069]/g

/**
 * A text from elsewhere without the marks that turn the writing direction round: by them a link, a file's name or a
 * price could read as another one.
 */
export const withoutTurns = (text: string) => text.replace(TURNS, '')
