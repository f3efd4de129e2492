import { CustomType } from '@/core/messaging/CustomType'
import { parseCustomMessage } from '@/core/messaging/parseCustomMessage'
import { imEngine } from '@/platform/im_engine'
import type { Message } from '@/platform/im_engine/records'
import { InvitationInfo } from './InvitationInfo'

/** What a phone says about a call. */
export interface CallSignal {
  customType: number
  invitation: InvitationInfo
  /** The signal comes from another phone of this phone's user. */
  isOwn: boolean
}

/** Who may send each signal. */
const SPEAKERS: Record<number, (who: { isInviter: boolean; isOwn: boolean }) => boolean> = {
  [CustomType.callInvited]: ({ isInviter, isOwn }) => isInviter && !isOwn,
  [CustomType.callAccepted]: ({ isInviter }) => !isInviter,
  [CustomType.callRejected]: ({ isInviter }) => !isInviter,
  [CustomType.callCancelled]: ({ isOwn }) => !isOwn,
  [CustomType.callHungUp]: ({ isOwn }) => !isOwn,
}

/** The call signal in a message. null for other messages, and for a signal that its sender isn't allowed to send. */
export function readCallSignal(message: Message): CallSignal | null {
  const payload = parseCustomMessage(message)
  const mayBeSaidBy = payload && SPEAKERS[payload.customType]
  const { data: invitation } = InvitationInfo.safeParse(payload?.data)
  if (!mayBeSaidBy || !invitation?.roomID || invitation.inviteeUserIDList.length !== 1) return null
  const { sendID } = message
  const { inviterUserID, inviteeUserIDList } = invitation
  const people = [inviterUserID, ...inviteeUserIDList]
  if (!people.includes(sendID) || !people.includes(imEngine.userID)) return null
  const isOwn = sendID === imEngine.userID
  if (!mayBeSaidBy({ isInviter: sendID === inviterUserID, isOwn })) return null
  return { customType: payload.customType, invitation, isOwn }
}

/** Sends a signal to those phones of a person that are online. */
export async function sendCallSignal(customType: number, invitation: InvitationInfo, userID: string) {
  const message = await imEngine.createCustomMessage({
    data: JSON.stringify({ customType, data: invitation }),
    description: '',
  })
  await imEngine.sendMessage({ message, userID, isOnlineOnly: true })
}
