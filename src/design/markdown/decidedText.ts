/**
 * A last line that consists of marks only may still become a heading, an item, a rule or a table, and one with a short
 * number an item.
 */
const UNDECIDED_LINE = /(?:^|\n)[-=+*_~`#>|: \t]*(?:\d{1,2}[.)]?)?[ \t]*$/
/** The first row of a table, which counts as one only if the next line is there. */
const LONE_ROW = /(^|\n)\|[^\n]*$/
const LOOSE_LINE = /(?:^|\n)[-=+*_~`#>|: \t]+$/
const LOOSE_MARKS = /[*_~`]+$/

/** The part of an arriving Markdown text that the next words won't change any more. */
export function decidedText(text: string): string {
  const whole = text.replace(UNDECIDED_LINE, '')
  const row = LONE_ROW.exec(whole)
  const isInTable = row && /(?:^|\n)\|[^\n]*$/.test(whole.slice(0, row.index))
  return (row && !isInTable ? whole.slice(0, row.index) : whole).replace(LOOSE_MARKS, '')
}

/** A Markdown text that was stopped, without the marks at its end: they belong to words that never came. */
export const withoutLooseMarks = (text: string) => text.replace(LOOSE_LINE, '').replace(LOOSE_MARKS, '')
