import * as z from 'zod/mini'
import { CustomType } from '@/core/messaging/CustomType'
import { InvitationInfo } from '@/live/calls/InvitationInfo'
import { uuid } from '@/platform/device/uuid'
import { imEngine } from '@/platform/im_engine'
import { preferences } from '@/platform/preferences/preferences'

/** How a call ended, seen from this phone. */
const CallState = z.enum([
  'hangup',
  'beHangup',
  'cancel',
  'beCanceled',
  'reject',
  'beRejected',
  'timeout',
  'networkError',
])
export type CallState = z.infer<typeof CallState>

/** What the chat keeps of a call, on this phone alone. */
const CallRecord = z.object({
  clientMsgID: z.string(),
  invitation: InvitationInfo,
  state: CallState,
  /** In seconds. */
  duration: z.int(),
})

const storageKey = () => `${imEngine.userID}_callRecord`

/** A page that is being closed has no time for the message store: the line is noted first, and stays so until it is there. */
export async function keepCallRecord(record: Omit<z.infer<typeof CallRecord>, 'clientMsgID'>) {
  preferences.set(storageKey(), { ...record, clientMsgID: uuid() })
  await writeCallRecord()
}

/** Puts the line into the chat that was noted last, if it isn't there yet. */
export async function writeCallRecord() {
  const key = storageKey()
  const record = preferences.read(key, CallRecord)
  if (!record) return
  const { clientMsgID, invitation, state, duration } = record
  const data = { duration, state, type: invitation.mediaType }
  const message = await imEngine.createCustomMessage({
    data: JSON.stringify({ customType: CustomType.callRecord, data }),
    description: '',
  })
  await imEngine.insertSingleMessageToLocalStorage({
    message: { ...message, clientMsgID },
    receiverID: invitation.inviteeUserIDList[0]!,
    senderID: invitation.inviterUserID,
  })
  preferences.remove(key)
}

/** It is written with the next link. */
export const warnOfRecord = (error: unknown) => console.warn('Noting a call in the chat:', error)
