/** A last line of marks alone may become a heading, an item, a rule, a table: nobody knows yet. */
const UNDECIDED_LINE = /(?:^|\n)(?:[^\S\n]|[-=+*_~`#>|:.)\d])*$/
/** The first row of a table is one only with the line below it. */
const LONE_ROW = /(^|\n)\|[^\n]*$/
const LOOSE_MARKS = /[*_~`]+$/

/** What can be shown of a Markdown text on its way without taking it back at the next word. */
export function decidedText(text: string): string {
  const whole = text.replace(UNDECIDED_LINE, '')
  const row = LONE_ROW.exec(whole)
  const isInTable = row && /(?:^|\n)\|[^\n]*$/.test(whole.slice(0, row.index))
  return (row && !isInTable ? whole.slice(0, row.index) : whole).replace(LOOSE_MARKS, '')
}
