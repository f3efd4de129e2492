import type { AtUserInfo } from '@/platform/im_engine/records'

export const MAX_MENTIONS = 10

/** How a mention stands in a text; a blank follows it. */
const tagOf = (name: string) => `@${name}`

/** Whom the tags of a text mean: names by user id, in the order they were written. */
export class AtUserMap extends Map<string, string> {
  /** The mentions whose tags are still in the text, in any case not more than may be sent. */
  in(text: string): AtUserInfo[] {
    // A blank at the end may have been cut off.
    let rest = `${text} `
    const found = new Set<string>()
    // "@小明明 " is no mention of 小明, nor one of two people of the same name a mention of both.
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

  /** The length of the tag that a text ends with; 0 without one. */
  tagAtEndOf(text: string): number {
    const name = [...this.values()].find((name) => text.endsWith(tagOf(name)))
    return name === undefined ? 0 : tagOf(name).length
  }

  /** Remembers a person; gives the piece of text that mentions him. */
  mention(userID: string, name: string): string {
    this.set(userID, name)
    return `${tagOf(name)} `
  }
}
