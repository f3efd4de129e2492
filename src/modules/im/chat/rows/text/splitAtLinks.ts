/** A piece of a text. One with a `link` looks like a link, and a tap opens that address; "" opens nothing. */
interface TextRun {
  text: string
  link?: string
}

/** What is found, and what is put before it so that it can be opened. */
const KINDS = {
  // Chinese text can follow an address without a space, and a sign like "." at its end belongs to the sentence.
  web: [/(?:https?:\/\/|\bwww\.)[\w\-.~:/?#[\]@!$&'()*+,;=%]*[\w\-~/#=&%]/, 'http://'],
  mail: [/(?<![\w.-])[\w.-]+@[\w.-]+\.\w{2,4}\b/, 'mailto:'],
  // A text that is nothing but a mobile number, and a landline number at its beginning: other digits may mean anything.
  phone: [
    /^(?:\+?86)?1(?:3\d|4[57]|5[0-35-9]|6[2567]|7[01235-8]|8\d|9[1589])\d{8}$|^0\d{2,3}-?\d{7,8}/,
    'tel:',
  ],
} as const satisfies Record<string, [RegExp, string]>
export type LinkKind = keyof typeof KINDS

/** HTML tags and entities. What people write with the same signs has to stay text: "a<b, c>d", "AT&T;". */
const MARKUP = /<\/?[a-z][a-z0-9]*(\s[^<>]*)?\/?>|&(#x?\w+|amp|lt|gt|quot|apos|nbsp);/gi

/** Splits a text at its links of these kinds. HTML in it becomes spaces. */
export function splitAtLinks(source: string, kinds: readonly LinkKind[] = ['web']): TextRun[] {
  // An empty pair of brackets only looks like a link.
  const links = new RegExp(
    [...kinds.map((kind) => `(?<${kind}>${KINDS[kind][0].source})`), '\\[\\]'].join('|'),
    'gi',
  )
  const text = source.replace(MARKUP, ' ')
  const runs: TextRun[] = []
  let end = 0
  for (const { 0: match, index, groups } of text.matchAll(links)) {
    const kind = kinds.find((one) => groups?.[one])
    if (index > end) runs.push({ text: text.slice(end, index) })
    // Invisible spaces let a long link break at any place.
    runs.push({ text: [...match].join('\u200b'), link: kind ? addressOf(match, kind) : '' })
    end = index + match.length
  }
  if (end < text.length) runs.push({ text: text.slice(end) })
  return runs
}

const addressOf = (match: string, kind: LinkKind) =>
  /^https?:/i.test(match) ? match : KINDS[kind][1] + match
