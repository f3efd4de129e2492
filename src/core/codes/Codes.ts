import { settings } from '@/settings'

/** What a scanned text leads to. */
export type CodeTarget =
  | { groupID: string }
  | { userID: string }
  | { appId: string; shareCode: string }
  /** An address, perhaps of a mini-program. */
  | { link: string }

const USER = 'userID:'
const groupMark = () => `${settings.groupCodePrefix}joinGroup/`

/** What the codes say that one phone shows and another one scans. */
export const Codes = {
  ofUser: (userID: string) => USER + userID,
  ofGroup: (groupID: string) => groupMark() + groupID,

  /**
   * The places that a scanned text leads to, in the order in which they open; none if the text isn't one of our
   * codes.
   */
  read(text: string): CodeTarget[] {
    const groupID = after(text, groupMark())
    if (groupID !== null) return [{ groupID }]
    const userID = after(text, USER)
    const [, appId, shareCode] = /mp:\/\/([^:]+):(.+)$/.exec(text) ?? []
    return [
      ...(userID === null ? [] : [{ userID }]),
      ...(appId && shareCode ? [{ appId, shareCode }] : text.startsWith('https') ? [{ link: text }] : []),
    ]
  },
}

/** What follows the first `mark`; null without one. */
function after(text: string, mark: string): string | null {
  const at = text.indexOf(mark)
  return at < 0 ? null : text.slice(at + mark.length)
}
