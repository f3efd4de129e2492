import * as z from 'zod/mini'
import { CustomType } from '@/core/messaging/CustomType'
import { uuid } from '@/platform/device/uuid'
import { imEngine } from '@/platform/im_engine'
import { preferences } from '@/platform/preferences/preferences'
import { InvitationInfo } from './InvitationInfo'

/** How a call ended, seen from this phone: "be…" means that the other person did it. */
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

/** A call as the chat lists it. The line exists on this phone only. */
const CallRecord = z.object({
  clientMsgID: z.string(),
  invitation: InvitationInfo,
  state: CallState,
  /** The length of the call, in seconds. */
  duration: z.int(),
})

const storageKey = () => `${imEngine.userID}_callRecord`

/**
 * A page that is closing has no time to write into the message store. So the line is saved in the preferences first,
 * and removed there once the chat has it.
 */
export async function keepCallRecord(record: Omit<z.infer<typeof CallRecord>, 'clientMsgID'>) {
  preferences.set(storageKey(), { ...record, clientMsgID: uuid() })
  await writeCallRecord()
}

/** Writes the saved line into its chat, if there is one. */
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
  await imEngine.addLocalMessage({
    message: { ...message, clientMsgID },
    senderID: invitation.inviterUserID,
    userID: invitation.inviteeUserIDList[0]!,
  })
  preferences.remove(key)
}

/** A line that couldn't be written now is written when the engine connects the next time. */
export const warnOfRecord = (error: unknown) => console.warn('Noting a call in the chat:', error)
