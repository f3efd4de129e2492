export type PatternType = 'email' | 'mobile' | 'tel' | 'url' | 'custom'

export interface MatchPattern {
  type: PatternType
  /** The regular expression of a `custom` pattern. */
  expression?: string
  /** Runs at a tap. The link is ready to open: it begins with `mailto:`, `tel:` or `http://`. */
  onTap?: (link: string, type: PatternType) => void
}

/** A piece of a text. If it has a `pattern`, it looks like a link, and a tap runs the pattern's `onTap`. */
interface TextRun {
  text: string
  pattern?: MatchPattern
  link?: string
}

const EXPRESSIONS: Record<Exclude<PatternType, 'custom'>, string> = {
  email: String.raw`\b[\w\.-]+@[\w\.-]+\.\w{2,4}\b`,
  mobile: String.raw`^(\+?86)?((13[0-9])|(14[57])|(15[0-35-9])|(16[2567])|(17[01235-8])|(18[0-9])|(19[1589]))\d{8}$`,
  tel: String.raw`^0\d{2,3}[-]?\d{7,8}`,
  // Chinese text can follow an address without a space, and a sign like "." at its end belongs to the sentence.
  url: String.raw`(?:https?:\/\/|\bwww\.)[\w\-.~:/?#[\]@!$&'()*+,;=%]*[\w\-~/#=&%]`,
}

/** What is added in front of a match so that it can be opened, unless it begins so already. */
const SCHEMES: Partial<Record<PatternType, { begins: string; added: string }>> = {
  email: { begins: 'mailto:', added: 'mailto:' },
  mobile: { begins: 'tel:', added: 'tel:' },
  tel: { begins: 'tel:', added: 'tel:' },
  url: { begins: 'http', added: 'http://' },
}

/** Looks like a link, but opens nothing. */
const BRACKETS = String.raw`\[\]`

/** HTML tags and entities. What people write with the same signs has to stay text: "a<b, c>d", "AT&T;". */
const MARKUP = /<\/?[a-z][a-z0-9]*(\s[^<>]*)?\/?>|&(#x?\w+|amp|lt|gt|quot|apos|nbsp);/gi

/** Splits a text at its links. HTML in it becomes spaces. */
export function matchText(text: string, patterns: MatchPattern[]): TextRun[] {
  const byExpression = new Map<string, MatchPattern>()
  for (const pattern of patterns) {
    byExpression.set(pattern.type === 'custom' ? pattern.expression! : EXPRESSIONS[pattern.type], pattern)
  }
  byExpression.set(BRACKETS, { type: 'email' })
  return cut(text, [...byExpression.keys()]).map(({ text, expression }) => {
    const pattern = expression ? byExpression.get(expression) : undefined
    if (!pattern) return { text }
    const { begins = '', added = '' } = SCHEMES[pattern.type] ?? {}
    // Invisible spaces let a long link break at any place.
    return {
      text: [...text].join('\u200b'),
      pattern,
      link: text.toLowerCase().startsWith(begins) ? text : added + text,
    }
  })
}

interface Cut {
  text: string
  expression?: string
}

const KEPT = 500
const kept = new Map<string, Cut[]>()

/** Searching some texts takes long, so the result is kept for when the row comes into view again. */
function cut(text: string, expressions: string[]): Cut[] {
  const key = [...expressions, text].join('\n')
  const known = kept.get(key)
  if (known) return known
  const cuts = search(text.replace(MARKUP, ' '), expressions)
  kept.set(key, cuts)
  if (kept.size > KEPT) kept.delete(kept.keys().next().value!)
  return cuts
}

function search(text: string, expressions: string[]): Cut[] {
  const cuts: Cut[] = []
  let end = 0
  for (const { 0: match, index } of text.matchAll(new RegExp(expressions.join('|'), 'gi'))) {
    if (!match) continue
    if (index > end) cuts.push({ text: text.slice(end, index) })
    const expression = expressions.find((one) => new RegExp(`^(?:${one})$`, 'i').test(match))
    cuts.push({ text: match, expression })
    end = index + match.length
  }
  if (end < text.length) cuts.push({ text: text.slice(end) })
  return cuts
}
