/*
 * Chooses between a line that names both the revoker and the author, and a shorter one that names
 * only the revoker.
 */
import { fill } from '@/design/strings/fill'
import { imTexts } from '@/design/strings/imTexts'
import { Role } from '@/platform/im_engine/codes'
import type { RevokedInfo } from '@/platform/im_engine/records'

/** The line in place of a message that was taken back. */
export function revokedText(info: RevokedInfo, me: string): string {
  const isMine = info.revokerID === me
  const isManager = info.revokerRole === Role.owner || info.revokerRole === Role.admin
  // Managers can take back messages of others, so the author is named too, unless the message was
  // the user's own.
  if (isManager && !(isMine && info.sourceMessageSendID === me))
    return fill(imTexts.aRevokeBMsg, info.revokerNickname, info.sourceMessageSenderNickname)
  return (isMine ? imTexts.you : info.revokerNickname) + imTexts.revokeMsg
}
