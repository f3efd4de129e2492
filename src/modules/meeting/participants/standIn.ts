const COLORS = [
  '#667eea',
  '#764ba2',
  '#f093fb',
  '#f5576c',
  '#4facfe',
  '#00f2fe',
  '#43e97b',
  '#ff9a9e',
] as const

/** A background for the initials. The same name always gets the same colour. */
export function colorOf(name: string, colors: readonly string[] = COLORS): string {
  let hash = 0
  for (const character of name) hash = (hash * 31 + character.codePointAt(0)!) % 1_000_003
  return colors[hash % colors.length]!
}

/** The first letters of the first two words. For a name of one word, its first character. */
export function initialsOf(name: string): string {
  const words = name.trim().split(/\s+/).slice(0, 2)
  return (
    words
      .map((word) => [...word][0] ?? '')
      .join('')
      .toUpperCase() || '?'
  )
}
