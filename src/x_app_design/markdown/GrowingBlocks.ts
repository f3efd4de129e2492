import { blockTokens } from './parsers'

/**
 * A Markdown text on its way, split at the borders of its blocks. Whatever follows changes only the last one, so each
 * time only that is read anew.
 */
export class GrowingBlocks {
  private settled: string[] = []
  /** What they were read from. */
  private text = ''

  split(text: string): string[] {
    if (!text.startsWith(this.text)) {
      this.settled = []
      this.text = ''
    }
    const rest = text.slice(this.text.length)
    const starts = startsOf(rest)
    for (const [at, start] of starts.entries()) {
      if (at === 0) continue
      this.settled.push(rest.slice(starts[at - 1], start))
    }
    const last = starts.at(-1) ?? 0
    this.text = text.slice(0, this.text.length + last)
    return [...this.settled, rest.slice(last)]
  }
}

/** Where the blocks begin. A line that isn't finished may still turn out to belong to the block before it. */
function startsOf(text: string): number[] {
  const lines = [0]
  for (let at = text.indexOf('\n'); at >= 0; at = text.indexOf('\n', at + 1)) lines.push(at + 1)
  return blockTokens(text)
    .filter(({ level, nesting, map }) => level === 0 && nesting >= 0 && map)
    .map(({ map }) => map![0])
    .filter((line, at) => at === 0 || line < lines.length - 1)
    .map((line, at) => (at === 0 ? 0 : lines[line]!))
}
