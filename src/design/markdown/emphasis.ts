/** What a single star stands between where it multiplies or hides: "(1+2)*3*(4+5)", "张*明". */
const FACTOR_END = /[\p{L}\p{N})）]/u
const FACTOR_START = /[\p{L}\p{N}(（]/u
/** Nothing that is emphasised begins with one of these. */
const CLOSING = /^[，。、；：！？）】》」』”’]/
/** What two marks within a word enclose is short, and no mark stands in it. */
const PIECE = '^[^*~，。、；：！？\\n]{1,20}'
const ENCLOSED = new RegExp(`${PIECE}(\\*\\*|~~)(?!\\w)`)
const HALF_ENCLOSED = new RegExp(`${PIECE}$`)

const isWithinWord = (before: string, rest: string) => /\w$/.test(before) && /^\w/.test(rest)

/**
 * Whether marks such as stars are part of what they stand in. They hide digits and names (138****1234, 张*明), multiply
 * (2*3) and raise to a power (2**10); two stars between letters do make text bold.
 */
export const isText = (before: string, marks: number, after: string) =>
  marks > 3 ||
  (/\d/.test(before) && /\d/.test(after)) ||
  (marks === 1 && FACTOR_END.test(before) && FACTOR_START.test(after))

/**
 * Whether something emphasised may begin behind such marks. Within a word it does only if they end it elsewhere:
 * "Windows**11**专业版", not "x**2 + y**2".
 */
export const mayBegin = (before: string, rest: string) =>
  isWithinWord(before, rest) ? ENCLOSED.test(rest) : !CLOSING.test(rest)

/** Whether only the words that are still to come say that. */
export const isUndecided = (before: string, rest: string) =>
  isWithinWord(before, rest) && HALF_ENCLOSED.test(rest)
