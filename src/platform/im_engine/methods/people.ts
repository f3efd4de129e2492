/*
 * Gives friends, blacklist and joined groups out of the local store, and uploads files for the
 * application. The searches load the whole list and filter it in memory with matches, so they find
 * the same people and groups as the plain lists.
 */
import type { ImEngine } from '../ImEngine'
import { upload } from '../media/upload'
import type { FriendInfo } from '../records'
import type { Session } from '../Session'

/** Friends, blacklist and joined groups are kept here: these work without a link. */
export function peopleMethods(current: () => Session) {
  /** All, or those of the given ids who are friends. */
  const friends = async (filterBlack: boolean, userIDs?: string[]): Promise<FriendInfo[]> => {
    // Both tables are read in one transaction, so that the two lists fit together.
    const [found, blocked] = await current().store.read(['friends', 'blacklist'], (tx) =>
      Promise.all([
        userIDs ? Promise.all(userIDs.map((id) => tx.get('friends', id))) : tx.getAll('friends'),
        tx.getAll('blacklist'),
      ]),
    )
    // Without the filter the set is empty and holds nobody back.
    const blockedIDs = new Set(filterBlack ? blocked.map(({ userID }) => userID) : [])
    // Ids that are no friend's come back from the store as undefined and are dropped here.
    return found.flatMap((friend) => (friend && !blockedIDs.has(friend.userID) ? friend : []))
  }
  const groups = () => current().store.read(['groups'], (tx) => tx.getAll('groups'))
  const joinedGroups = async () => (await groups()).map(({ info }) => info)

  return {
    async uploadFile(file) {
      const session = current()
      // The session's life goes along, so the upload ends with the session.
      return upload({ session, file, life: session.life })
    },

    getFriends: ({ filterBlack }) => friends(filterBlack),
    getFriendsInfo: ({ userIDList, filterBlack }) => friends(filterBlack, userIDList),

    searchFriends: async (keywordList) =>
      (await friends(false)).filter(({ userID, nickname, remark }) =>
        matches(keywordList, userID, nickname, remark),
      ),

    getBlacklist: () => current().store.read(['blacklist'], (tx) => tx.getAll('blacklist')),

    getJoinedGroups: joinedGroups,

    searchGroups: async (keywordList) =>
      (await joinedGroups()).filter(({ groupID, groupName }) => matches(keywordList, groupID, groupName)),
  } satisfies Partial<ImEngine>
}

/**
 * One keyword in one of the texts is enough, in any case of letters: "AN" finds "Hanna". An empty
 * keyword fits everything, an empty list nothing.
 */
const matches = (keywords: string[], ...texts: string[]) =>
  keywords.some((keyword) => texts.some((text) => text.toLowerCase().includes(keyword.toLowerCase())))
