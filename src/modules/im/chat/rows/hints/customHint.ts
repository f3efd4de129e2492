import { CustomType } from '@/core/messaging/CustomType'
import { callRecordText } from '@/core/messaging/callRecordText'
import { type CustomPayload, parseCustomMessage } from '@/core/messaging/parseCustomMessage'
import { fill } from '@/design/strings/fill'
import { StrRes } from '@/design/strings/StrRes'
import { getPinnedMessage } from '@/modules/im/messages/getPinnedMessage'
import { parseMsg } from '@/modules/im/messages/parseMsg'
import { imEngine } from '@/platform/im_engine'
import type { RowProps } from '../RowProps'

type Hint = (row: RowProps, payload: CustomPayload) => string | null

/** In the list of chats they read the same. */
const summary: Hint = ({ message }) => parseMsg(message, imEngine.userID)

/** Only this device can tell why a message of its user did not arrive: from anybody else it is made up. */
const failure =
  (hint: Hint): Hint =>
  (row, payload) =>
    row.message.sendID === imEngine.userID ? hint(row, payload) : null

const HINTS: Record<number, Hint> = {
  [CustomType.callRecord]: (_, payload) => callRecordText(payload),
  [CustomType.refusedByPeer]: failure(summary),
  [CustomType.notFriends]: failure(({ chat }) => fill(StrRes.deletedByFriendHint, chat.nickname)),
  [CustomType.removedFromGroup]: failure(summary),
  [CustomType.groupDismissed]: failure(summary),
  [CustomType.pinned]: ({ chat, message }) =>
    getPinnedMessage({ ...message, senderNickname: chat.people.getNewestNickname(message) }, imEngine.userID),
  [CustomType.adminAdded]: summary,
  [CustomType.adminRemoved]: summary,
}

/** What a custom message tells that is no message to read; null where there is nothing to tell. */
export function customHint(row: RowProps): string | null {
  const payload = parseCustomMessage(row.message)
  return payload && (HINTS[payload.customType]?.(row, payload) ?? null)
}
