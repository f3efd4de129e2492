import MarkdownIt, { type Token } from 'markdown-it'
import cjkFriendly from 'markdown-it-cjk-friendly'

/** A Markdown text from outside: no HTML in it counts. Its lines stay lines, and marks count beside Chinese signs, too. */
const newParser = () =>
  new MarkdownIt({ breaks: true }).use(cjkFriendly).use(({ inline }) => {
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

const blocks = newParser()
// "[^1]: 据气象台" says nothing of a link: it is a note, and would vanish.
blocks.validateLink = (address) => finished.validateLink(address) && /^[^%]+([:/]|$)/.test(address)

/** The blocks of a text; what stands in them isn't read yet. `links` learns where the text says that its links lead. */
export function blockTokens(text: string, links = {}): Token[] {
  const tokens: Token[] = []
  blocks.block.parse(text, blocks, links, tokens)
  return tokens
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
    const open = /^(!?)\[([^\]]*)(?:\]\([^)]*)?$/.exec(state.src.slice(state.pos))
    if (!open) return false
    const [, isPicture, label = ''] = open
    if (!silent && !isPicture) state.push('text', '', 0).content = label
    state.pos = state.posMax
    return true
  })
  inline.ruler2.after('balance_pairs', 'open_marks', (state) => {
    for (const opener of state.delimiters.toReversed()) {
      // A single star between letters rather means a product.
      if (!opener.open || opener.end >= 0 || (opener.length === 1 && opener.close)) continue
      state.push('text', '', 0)
      opener.end = state.delimiters.length
      state.delimiters.push({ ...opener, token: state.tokens.length - 1, end: -1, open: false, close: true })
    }
  })
})
