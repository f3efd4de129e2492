import type { Token } from 'markdown-it'

/** An item that is done, or isn't: "- [x] Milk". */
const TICK = /^\[([ xX])\](?=\s|$)/

/** Puts into the blocks of a text what Markdown leaves out of them: numbers of items, ticks, and cells of a table. */
export function asWritten(tokens: Token[], text: string): Token[] {
  const lines = text.split('\n')
  /** Of the last item, by the depth of its list. */
  const numbers: string[] = []
  let row = 0
  for (const [at, token] of tokens.entries()) {
    if (token.type === 'ordered_list_open') numbers[token.level + 1] = ''
    if (token.type === 'list_item_open' && token.info) {
      // Browsers count on from the first number. That is right only where each item begins with the same one, as "1.".
      if (token.info !== numbers[token.level]) token.attrSet('value', token.info)
      numbers[token.level] = token.info
    }
    if (token.type === 'inline' && tokens[at - 2]?.type === 'list_item_open')
      token.content = token.content.replace(TICK, (_, tick) => (tick === ' ' ? '☐' : '☑\uFE0E'))
    if (token.type === 'tr_open') row = at
    if (token.type === 'tr_close') {
      const count = tokens.slice(row, at).filter(({ type }) => type === 'inline').length
      const cells = cellsOf(lines[tokens[row]!.map![0]]!)
      // More than the table has columns, where a cell holds a "|" of its own.
      if (/[\p{L}\p{N}]/u.test(cells.slice(count).join()))
        tokens[at - 2]!.content = cells
          .slice(count - 1)
          .join('|')
          .trim()
    }
  }
  return tokens
}

/** Before the first "|" may stand the marks of a quotation or an item that holds the table. */
const cellsOf = (line: string) => line.replace(/^[\s>*+\-\d.)]*\||\|?\s*$/g, '').split(/(?<!\\)\|/)
