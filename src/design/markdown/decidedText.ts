import { isUndecided } from './emphasis'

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
  const decided = row && !isInTable ? whole.slice(0, row.index) : whole
  // "[这里]" may be a link.
  return withoutHalfWord(decided.replace(LOOSE_MARKS, '')).replace(/\]$/, '')
}

/** "Windows**11" may go on as "Windows**11**专业版", where the stars show nothing, or as "x**2 + y**2", where they do. */
function withoutHalfWord(text: string): string {
  const line = text.slice(text.lastIndexOf('\n') + 1)
  const [rest = '', ...before] = line.split(/(?<!\d)\*\*|\*\*(?!\d)/).reverse()
  const isOpen = before.length % 2 === 1
  return isOpen && isUndecided(before[0]!, rest) ? text.slice(0, -rest.length - 2) : text
}

/** A Markdown text that was stopped, without the marks at its end: they belong to words that never came. */
export const withoutLooseMarks = (text: string) => text.replace(LOOSE_LINE, '').replace(LOOSE_MARKS, '')
