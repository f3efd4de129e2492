import { observer } from 'mobx-react-lite'
import { jsonOf } from '@/api/records/atoms'
import { imTexts } from '@/design/strings/imTexts'
import { revokedText } from '@/modules/im/messages/revokedText'
import { imEngine } from '@/platform/im_engine'
import { revokedInfoSchema } from '@/platform/im_engine/records'
import { serverTime } from '@/platform/time/serverTime'
import { revokedMessages } from '../../messages/revokedMessages'
import type { RowProps } from '../RowProps'

const RE_EDIT_MS = 5 * 60_000
const detail = jsonOf(revokedInfoSchema)

/** The words in place of a message that was taken back. For some minutes its author can write the text again. */
export const RevokedHint = observer(function RevokedHint({ chat, message }: RowProps) {
  const { data: info } = detail.safeParse(message.notificationElem?.detail)
  if (!info) return null
  const isRecent = info.revokeTime > serverTime.now - RE_EDIT_MS
  const canReEdit = message.sendID === imEngine.userID && isRecent && revokedMessages.get(info.clientMsgID)
  return (
    <>
      {revokedText(info, imEngine.userID)}{' '}
      {canReEdit && (
        <button type="button" onClick={() => chat.inputController.reEditMessage(message)}>
          {imTexts.reEdit}
        </button>
      )}
    </>
  )
})
