import { blockTokens } from './parsers'

/**
 * A Markdown text that is still arriving, split into its blocks. New text changes only the last blocks, so only those
 * are read again.
 */
export class GrowingBlocks {
  private settled: string[] = []
  /** The text from which the blocks were read. */
  private text = ''

  split(text: string): string[] {
    if (!text.startsWith(this.text)) {
      this.settled = []
      this.text = ''
    }
    const rest = text.slice(this.text.length)
    const starts = startsOf(rest)
    const blocks = starts.map((start, at) => rest.slice(start, starts[at + 1]))
    // A line that isn't finished may still turn out to belong to the block before it.
    const firm = starts.findLastIndex((start) => start === 0 || rest.includes('\n', start))
    const all = [...this.settled, ...blocks]
    this.settled.push(...blocks.slice(0, firm))
    this.text += rest.slice(0, starts[firm])
    return all
  }
}

/** Where the blocks begin. The first one has the empty lines above it. */
function startsOf(text: string): number[] {
  const lines = [0]
  for (let at = text.indexOf('\n'); at >= 0; at = text.indexOf('\n', at + 1)) lines.push(at + 1)
  const [, ...later] = blockTokens(text).filter(({ level, nesting, map }) => !level && nesting >= 0 && map)
  return [0, ...later.map(({ map }) => lines[map![0]]!)]
}
