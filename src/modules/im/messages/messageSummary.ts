/*
 * Finds the one-line text for a message by looking up its content type in a table; custom messages
 * go on to a second table by their custom type. Notices without an entry of their own get the text
 * that noticeText builds. Whatever has no text in the end is shown as an unsupported message.
 */
import { CustomType } from '@/core/messaging/CustomType'
import { callRecordText } from '@/core/messaging/callRecordText'
import { type CustomPayload, parseCustomMessage } from '@/core/messaging/parseCustomMessage'
import { fill } from '@/design/strings/fill'
import { imTexts } from '@/design/strings/imTexts'
import { ContentType, FIRST_NOTICE } from '@/platform/im_engine/codes'
import type { Message, RevokedInfo } from '@/platform/im_engine/records'
import { noticeText } from './noticeText'

type Summary = string | null | undefined

const SUMMARIES: Record<number, (message: Message, me: string) => Summary> = {
  [ContentType.text]: ({ textElem }) => textElem?.content,
  [ContentType.picture]: () => `[${imTexts.picture}]`,
  // An unknown or zero duration leaves only the closing mark: [语音]", but 5 gives [语音]5".
  [ContentType.voice]: ({ soundElem }) => `[${imTexts.voice}]${soundElem?.duration || ''}"`,
  [ContentType.video]: () => `[${imTexts.video}]`,
  [ContentType.file]: () => `[${imTexts.file}]`,
  [ContentType.atText]: ({ atTextElem }) => atTextElem?.text ?? '',
  [ContentType.card]: ({ cardElem }) => cardElem && `[个人名片] ${cardElem.nickname}`,
  [ContentType.location]: () => '[定位]',
  [ContentType.quote]: ({ quoteElem }) => quoteElem?.text,
  [ContentType.face]: () => '[动画表情]',
  [ContentType.custom]: (message, me) => {
    const payload = parseCustomMessage(message)
    // A payload that can't be parsed or a custom type without an entry gives no summary, so the
    // message counts as unsupported.
    return payload && CUSTOM_SUMMARIES[payload.customType]?.(payload, message.sendID === me)
  },
  [ContentType.revoked]: ({ notificationElem }, me) => {
    // Missing or broken details throw here, and summaryOf turns that into null.
    const info = JSON.parse(notificationElem!.detail) as RevokedInfo
    return (info.revokerID === me ? imTexts.you : info.revokerNickname) + imTexts.revokeMsg
  },
}

const CUSTOM_SUMMARIES: Record<number, (payload: CustomPayload, isMine: boolean) => Summary> = {
  [CustomType.refusedByPeer]: () => imTexts.blockedByFriendHint,
  [CustomType.notFriends]: () => fill(imTexts.deletedByFriendHint, ''),
  [CustomType.removedFromGroup]: () => imTexts.removedFromGroupHint,
  [CustomType.groupDismissed]: () => imTexts.groupDisbanded,
  [CustomType.pinned]: (_, isMine) => (isMine ? '你置顶了一条消息' : '置顶了一条消息'),
  [CustomType.adminAdded]: ({ text }) => String(text ?? '已将某人添加为管理员'),
  [CustomType.adminRemoved]: ({ text }) => String(text ?? '已将某人移出管理员'),
  [CustomType.gift]: ({ title }) => (title ? `[转赠] ${title}` : '[转赠]'),
  [CustomType.redEnvelope]: () => '[红包]',
  [CustomType.miniProgram]: () => '[小程序]',
  [CustomType.meetingInvitation]: () => '[会议邀请] 你有一条会议邀请',
  [CustomType.meetingShare]: () => '[会议分享]',
  [CustomType.callRecord]: callRecordText,
}

/** The line that stands for a message in lists and notifications. */
export function messageSummary(message: Message, me: string): string {
  // Only null and undefined lead to the unsupported text; an empty summary stays empty. Line
  // breaks become spaces, as the result has to fit on one line.
  return (summaryOf(message, me) ?? `[${imTexts.unsupportedMessage}]`).replaceAll('\n', ' ')
}

function summaryOf(message: Message, me: string): Summary {
  try {
    // The table goes first, so a type with its own entry, such as a revoke, never reaches
    // noticeText, even if its number is in the range of notices.
    const summary = SUMMARIES[message.contentType]
    if (summary) return summary(message, me)
    return message.contentType >= FIRST_NOTICE ? noticeText(message, me) : null
  } catch {
    // One malformed message must not break a whole list, so it is summed up as unsupported.
    return null
  }
}
