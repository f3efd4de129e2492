import MarkdownIt, { type Token } from 'markdown-it'
import cjkFriendly from 'markdown-it-cjk-friendly'
import { asWritten } from './asWritten'
import { isText, mayBegin } from './emphasis'

/** A formula between "\(" and "\)", "\[" and "\]" or "$$" and "$$", or one of these marks alone. */
const FORMULA = /\\\((?:.*?\\\))?|\\\[(?:.*?\\\])?|\\[)\]\\]|\$\$.+?\$\$/sy

/** What else stands in an address's place would vanish: "[^1]: 据气象台", "[答案]: B", "a[0](10:30)". */
const ADDRESS = /^(?:\.{0,2}\/|#|\d*[a-z][\w-]*[:/.])/i

/**
 * A Markdown text from outside: no HTML in it counts. Its lines stay lines, and marks count beside Chinese signs, too.
 */
const newParser = () =>
  new MarkdownIt({ breaks: true }).use(cjkFriendly).use((parser) => {
    const { inline, validateLink } = parser
    parser.validateLink = (address) => ADDRESS.test(address) && validateLink(address)
    inline.State = class extends inline.State {
      override scanDelims(start: number, canSplitWord: boolean) {
        const marks = super.scanDelims(start, canSplitWord)
        const before = this.src[start - 1] ?? ''
        const rest = this.src.slice(start + marks.length)
        // Underscores belong to names: __init__.py, _id_.
        if (this.src[start] === '_' || isText(before, marks.length, rest.charAt(0)))
          return { ...marks, can_open: false, can_close: false }
        return { ...marks, can_open: marks.can_open && mayBegin(before, rest) }
      }
    }
    inline.ruler.before('escape', 'formula', (state, silent) => {
      FORMULA.lastIndex = state.pos
      const formula = FORMULA.exec(state.src)?.[0]
      if (!formula) return false
      if (!silent) state.push('text', '', 0).content = formula
      state.pos += formula.length
      return true
    })
    // The one tag that counts: a cell of a table has no other way to begin a line.
    inline.ruler.before('autolink', 'line_break', (state, silent) => {
      const tag = /^<br ?\/?>/i.exec(state.src.slice(state.pos, state.pos + 6))?.[0]
      if (!tag) return false
      if (!silent) state.push('hardbreak', 'br', 0)
      state.pos += tag.length
      return true
    })
  })

export const finished = newParser()

/** The blocks of a text; what stands in them isn't read yet. `links` learns where the text says that its links lead. */
export function blockTokens(text: string, links = {}): Token[] {
  const tokens: Token[] = []
  finished.block.parse(text, finished, links, tokens)
  return asWritten(tokens, text)
}

/** What lines such as "[1]: https://…" say, as the parser wants it. */
export function linksOf(addresses: string): Record<string, unknown> {
  const links = {}
  if (addresses) blockTokens(addresses, links)
  return links
}

/** For a text whose end is still to come: what is open there is read as if it were closed. */
export const unfinished = newParser().use(({ inline }) => {
  inline.ruler.before('backticks', 'open_code', (state, silent) => {
    const run = /^`+/.exec(state.src.slice(state.pos, state.pos + 3))?.[0]
    if (!run || state.src.includes(run, state.pos + run.length)) return false
    if (!silent) state.push('code_inline', 'code', 0).content = state.src.slice(state.pos + run.length)
    state.pos = state.posMax
    return true
  })
  inline.ruler.before('link', 'open_link', (state, silent) => {
    if (!/^!?\[/.test(state.src.slice(state.pos, state.pos + 2))) return false
    const open = /^(!?)\[([^\]]*)(\]\([^)]*)?$/.exec(state.src.slice(state.pos))
    if (!open) return false
    const [, isPicture, label = '', address] = open
    const isNote = /^\^?\d+$/.test(label)
    // Rather an interval, or a note: [0, 1), [1]
    if (!address && (isNote || /[,，]/.test(label))) return false
    if (!silent && !isPicture) state.push('text', '', 0).content = isNote ? `[${label}]` : label
    state.pos = state.posMax
    return true
  })
  inline.ruler2.after('balance_pairs', 'open_marks', (state) => {
    for (const opener of state.delimiters.toReversed()) {
      if (!opener.open || opener.end >= 0) continue
      state.push('text', '', 0)
      opener.end = state.delimiters.length
      state.delimiters.push({ ...opener, token: state.tokens.length - 1, end: -1, open: false, close: true })
    }
  })
})
