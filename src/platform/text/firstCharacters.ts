const characters = new Intl.Segmenter()

/** No more than so many characters as people count them: an emoji or flag is one. */
export function firstCharacters(text: string, count: number): string {
  if (text.length <= count) return text
  let end = 0
  for (const { segment } of characters.segment(text)) {
    if (count-- === 0) break
    end += segment.length
  }
  return text.slice(0, end)
}
