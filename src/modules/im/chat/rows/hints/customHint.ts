import { CustomType } from '@/core/messaging/CustomType'
import { callRecordText } from '@/core/messaging/callRecordText'
import { type CustomPayload, parseCustomMessage } from '@/core/messaging/parseCustomMessage'
import { fill } from '@/design/strings/fill'
import { imTexts } from '@/design/strings/imTexts'
import { messageSummary } from '@/modules/im/messages/messageSummary'
import { pinnedText } from '@/modules/im/messages/pinnedText'
import { imEngine } from '@/platform/im_engine'
import type { RowProps } from '../RowProps'

type Hint = (row: RowProps, payload: CustomPayload) => string | null

/** The same text as in the list of conversations. */
const summary: Hint = ({ message }) => messageSummary(message, imEngine.userID)

const HINTS: Record<number, Hint> = {
  [CustomType.callRecord]: (_, payload) => callRecordText(payload),
  [CustomType.refusedByPeer]: summary,
  [CustomType.notFriends]: ({ chat }) => fill(imTexts.deletedByFriendHint, chat.nickname),
  [CustomType.removedFromGroup]: summary,
  [CustomType.groupDismissed]: summary,
  [CustomType.pinned]: ({ chat, message }) =>
    pinnedText({ ...message, senderNickname: chat.people.getNewestNickname(message) }, imEngine.userID),
  [CustomType.adminAdded]: summary,
  [CustomType.adminRemoved]: summary,
}

/** The line for a custom message that only tells what happened; null if there is nothing to show. */
export function customHint(row: RowProps): string | null {
  const payload = parseCustomMessage(row.message)
  return payload && (HINTS[payload.customType]?.(row, payload) ?? null)
}
