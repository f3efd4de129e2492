import { VoiceStrip } from '@/modules/im/messages/voice/VoiceStrip'
import { imEngine } from '@/platform/im_engine'
import type { RowProps } from '../RowProps'

/** A voice message with its length. */
export const ChatVoiceView = ({ message: { clientMsgID, sendID, soundElem } }: RowProps) => (
  <VoiceStrip voiceId={clientMsgID} seconds={soundElem?.duration ?? 0} isMine={sendID === imEngine.userID} />
)
