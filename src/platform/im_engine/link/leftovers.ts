import { ask } from '../methods/remote'
import type { ConversationInfo } from '../records'
import type { Session } from '../Session'
import { within } from '../store/ranges'

/**
 * Drafts and unsent messages outlive the log that knew whom they were meant for. The server says who that is; what was
 * meant for nobody that it knows goes. What the new log itself tells of somebody stays, whether the server still knows
 * them or not.
 */
export async function nameLeftovers(session: Session) {
  const rows = await session.store.read(['conversations'], (tx) => tx.getAll('conversations'))
  const nameless = rows.flatMap(({ info }) =>
    (info.userID || info.groupID) && info.showName === info.userID ? info : [],
  )
  // Pages read everything at this moment: a change of all tables would hold them up.
  if (nameless.length === 0)
    return session.store.write(['facts'], async (tx) => tx.delete('facts', 'lacksNames'))
  const names = await namesOf(session, nameless)
  await session.change(async (update) => {
    update.tx.delete('facts', 'lacksNames')
    for (const { conversationID, userID, groupID } of nameless) {
      const row = await update.conversation(conversationID)
      const name = names.get(userID || groupID)
      if (name) Object.assign(row.info, name)
      if (name || row.topSeq > 0) continue
      for (const table of ['messages', 'files'] as const) update.tx.delete(table, within(conversationID))
      await update.recount(conversationID)
      Object.assign(row.info, { draftText: '', draftTextTime: 0 })
      row.isListed = false
    }
  })
}

async function namesOf({ link }: Session, nameless: ConversationInfo[]) {
  const [users, groups] = await Promise.all([
    ask(
      link,
      'getUsersInfo',
      nameless.flatMap(({ userID }) => userID || []),
    ),
    ask(
      link,
      'getGroupsInfo',
      nameless.flatMap(({ groupID }) => groupID || []),
    ),
  ])
  return new Map([
    ...users.map(({ userID, nickname, faceURL }) => [userID, { showName: nickname, faceURL }] as const),
    ...groups.map(({ groupID, groupName, faceURL }) => [groupID, { showName: groupName, faceURL }] as const),
  ])
}
