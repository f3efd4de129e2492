import type { AtUserInfo } from '@/platform/im_engine/records'

export const MAX_MENTIONS = 10

/** A mention as it is written in a text. A space follows it. */
const tagOf = (name: string) => `@${name}`

/** The people whom a text mentions: their names by user id, in the order in which they were written. */
export class AtUserMap extends Map<string, string> {
  /** The mentions that are still in the text, but not more than may be sent. */
  in(text: string): AtUserInfo[] {
    // The last mention may have lost the space behind it.
    let rest = `${text} `
    const found = new Set<string>()
    // Longer names come first, and each mention in the text counts once. Otherwise "@小明明 " would also mention 小明, and
    // one mention would stand for two people of the same name.
    for (const [id, name] of [...this].sort(([, one], [, other]) => other.length - one.length)) {
      const left = rest.replace(`${tagOf(name)} `, '\n')
      if (left !== rest) found.add(id)
      rest = left
    }
    return [...this]
      .filter(([id]) => found.has(id))
      .slice(0, MAX_MENTIONS)
      .map(([atUserID, groupNickname]) => ({ atUserID, groupNickname }))
  }

  /** The length of the mention at the end of a text; 0 if it ends with none. */
  tagAtEndOf(text: string): number {
    const name = [...this.values()].find((name) => text.endsWith(tagOf(name)))
    return name === undefined ? 0 : tagOf(name).length
  }

  /** Remembers a person and returns the text that mentions them. */
  mention(userID: string, name: string): string {
    this.set(userID, name)
    return `${tagOf(name)} `
  }
}
