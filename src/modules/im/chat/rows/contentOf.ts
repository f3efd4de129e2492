import type { ComponentType } from 'react'
import { CustomType } from '@/core/messaging/CustomType'
import { parseCustomMessage } from '@/core/messaging/parseCustomMessage'
import { noticeText } from '@/modules/im/messages/noticeText'
import { ContentType, FIRST_NOTICE } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'
import { ChatAppletShareView } from './cards/ChatAppletShareView'
import { ChatCardView } from './cards/ChatCardView'
import { ChatFileView } from './cards/ChatFileView'
import { ChatLocationView } from './cards/ChatLocationView'
import { ChatMeetingInvitationView } from './cards/ChatMeetingInvitationView'
import { ChatMeetingShareItemView } from './cards/ChatMeetingShareItemView'
import { ChatNoticeView } from './cards/ChatNoticeView'
import { ChatRedEnvelopeView } from './cards/ChatRedEnvelopeView'
import { ChatTransferGiftView } from './cards/ChatTransferGiftView'
import { ChatPictureView } from './media/ChatPictureView'
import { ChatStickerView } from './media/ChatStickerView'
import { ChatVideoView } from './media/ChatVideoView'
import { ChatVoiceView } from './media/ChatVoiceView'
import { VoiceTranscription } from './media/VoiceTranscription'
import type { RowProps } from './RowProps'
import { ChatText } from './text/ChatText'
import { UnsupportedText } from './text/UnsupportedText'

/** How to draw a message that stands beside its sender's avatar. */
export interface Content {
  View: ComponentType<RowProps>
  inBubble?: boolean
  /** Stands under the bubble. */
  Below?: ComponentType<RowProps>
}

const text: Content = { View: ChatText, inBubble: true }
const unsupported: Content = { View: UnsupportedText, inBubble: true }

const CONTENTS: Record<number, Content> = {
  [ContentType.text]: text,
  [ContentType.picture]: { View: ChatPictureView },
  [ContentType.voice]: { View: ChatVoiceView, inBubble: true, Below: VoiceTranscription },
  [ContentType.video]: { View: ChatVideoView },
  [ContentType.file]: { View: ChatFileView, inBubble: true },
  [ContentType.atText]: text,
  [ContentType.card]: { View: ChatCardView },
  [ContentType.location]: { View: ChatLocationView },
  [ContentType.quote]: text,
  [ContentType.face]: { View: ChatStickerView },
  [ContentType.announcement]: { View: ChatNoticeView },
}

const CUSTOM_CONTENTS: Record<number, Content> = {
  [CustomType.meetingInvitation]: { View: ChatMeetingInvitationView },
  [CustomType.gift]: { View: ChatTransferGiftView },
  [CustomType.redEnvelope]: { View: ChatRedEnvelopeView },
  [CustomType.miniProgram]: { View: ChatAppletShareView },
  [CustomType.meetingShare]: { View: ChatMeetingShareItemView },
}

/** How to draw a message. null for one that only tells what happened: that is a line in the middle. */
export function contentOf(message: Message): Content | null {
  const { contentType, locationElem } = message
  if (contentType === ContentType.custom)
    return CUSTOM_CONTENTS[parseCustomMessage(message)?.customType ?? 0] ?? null
  if (contentType === ContentType.location && !locationElem?.latitude && !locationElem?.longitude)
    return unsupported
  if (contentType === ContentType.announcement && noticeText(message, '') === null) return null
  return CONTENTS[contentType] ?? (contentType < FIRST_NOTICE ? unsupported : null)
}
