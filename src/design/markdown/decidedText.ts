/** A last line that consists of marks only: it may still become a heading, an item, a rule or a table. */
const UNDECIDED_LINE = /(?:^|\n)(?:[^\S\n]|[-=+*_~`#>|:.)\d])*$/
/** The first row of a table, which counts as one only if the next line is there. */
const LONE_ROW = /(^|\n)\|[^\n]*$/
const LOOSE_MARKS = /[*_~`]+$/

/** The part of an arriving Markdown text that the next words won't change any more. */
export function decidedText(text: string): string {
  const whole = text.replace(UNDECIDED_LINE, '')
  const row = LONE_ROW.exec(whole)
  const isInTable = row && /(?:^|\n)\|[^\n]*$/.test(whole.slice(0, row.index))
  return (row && !isInTable ? whole.slice(0, row.index) : whole).replace(LOOSE_MARKS, '')
}
