import type { Message } from '../records'

/** Where a message says which file of its device it was made from. No DOM here: the server imports this file. */
const pathFields = [
  ['pictureElem', 'sourcePath'],
  ['soundElem', 'soundPath'],
  ['videoElem', 'videoPath'],
  ['videoElem', 'snapshotPath'],
  ['fileElem', 'filePath'],
] as const
export type PathField = (typeof pathFields)[number][1]
export type PathsOfMessage = Partial<Record<PathField, string>>

export function pathsOf(message: Message): PathsOfMessage {
  const paths: PathsOfMessage = {}
  for (const [element, field] of pathFields) {
    const path = (message[element] as PathsOfMessage | undefined)?.[field]
    if (path) paths[field] = path
  }
  return paths
}

/** The message with these paths and no others, in what it quotes neither. */
export function withPaths(message: Message, paths: PathsOfMessage): Message {
  const copy = { ...message }
  for (const [element, field] of pathFields) {
    const value = copy[element]
    if (value) Object.assign(copy, { [element]: { ...value, [field]: paths[field] ?? '' } })
  }
  for (const element of ['atTextElem', 'quoteElem'] as const) {
    const quoted = copy[element]?.quoteMessage
    if (quoted) Object.assign(copy, { [element]: { ...copy[element], quoteMessage: withPaths(quoted, {}) } })
  }
  return copy
}
