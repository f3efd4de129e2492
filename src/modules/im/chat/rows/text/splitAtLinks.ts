/** A piece of a text. One with a `link` looks like a link, and a tap opens that address; "" opens nothing. */
interface TextRun {
  text: string
  link?: string
}

/**
 * Web addresses. Chinese text can follow them without a space, and a sign like "." at their end belongs to the sentence.
 * An empty pair of brackets only looks like a link.
 */
const LINKS = /(?:https?:\/\/|\bwww\.)[\w\-.~:/?#[\]@!$&'()*+,;=%]*[\w\-~/#=&%]|\[\]/gi

/** HTML tags and entities. What people write with the same signs has to stay text: "a<b, c>d", "AT&T;". */
const MARKUP = /<\/?[a-z][a-z0-9]*(\s[^<>]*)?\/?>|&(#x?\w+|amp|lt|gt|quot|apos|nbsp);/gi

/** Splits a text at its links. HTML in it becomes spaces. */
export function splitAtLinks(source: string): TextRun[] {
  const text = source.replace(MARKUP, ' ')
  const runs: TextRun[] = []
  let end = 0
  for (const { 0: match, index } of text.matchAll(LINKS)) {
    if (index > end) runs.push({ text: text.slice(end, index) })
    // Invisible spaces let a long link break at any place.
    runs.push({ text: [...match].join('\u200b'), link: addressOf(match) })
    end = index + match.length
  }
  if (end < text.length) runs.push({ text: text.slice(end) })
  return runs
}

function addressOf(match: string): string {
  if (match === '[]') return ''
  return /^http/i.test(match) ? match : `http://${match}`
}
