const LONE_MARKS = /(?:^|\n)[-=+*#>|: ]+$/
const TABLE_HEAD = /^\s*\|[^\n]*$/
const OPEN_LINK = /\[[^\]\n]*(?:\]\([^)\n]*)?$/
/** Two stars that make text bold. Between letters they rather mean a power. */
const STRONG = /(?<!\w)\*\*|\*\*(?!\w)/g
const CODE = /`+/g

/** Whether the last block of a Markdown text ends as only one does that was stopped in the middle. */
export function isCutOff(block: string): boolean {
  const isOdd = (mark: RegExp) => (block.match(mark)?.length ?? 0) % 2 === 1
  return [LONE_MARKS, TABLE_HEAD, OPEN_LINK].some((end) => end.test(block)) || isOdd(STRONG) || isOdd(CODE)
}
