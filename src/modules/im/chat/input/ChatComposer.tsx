import { Camera, Folder, IdCard, Image, MapPin, Phone, Video } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { imTexts } from '@/design/strings/imTexts'
import { ChatInputBox } from '@/modules/im/composer/ChatInputBox'
import { StickerPanel } from '@/modules/im/kept/stickers/panel/StickerPanel'
import type { ChatController } from '../ChatController'
import { ChatQuoteView } from '../rows/quote/ChatQuoteView'
import { HoldToTalkButtonView } from '../voice/HoldToTalkButtonView'
import { ChatToolBox, type ToolboxItemInfo } from './ChatToolBox'
import { OutsiderNote } from './OutsiderNote'
import { sendSticker } from './sendSticker'

/** The bottom of a chat: usually the field to write in. */
export const ChatComposer = observer(function ChatComposer({ chat }: { chat: ChatController }) {
  const { inputController, groupController } = chat
  if (groupController.isInvalidGroup) return <OutsiderNote />
  return (
    <ChatInputBox
      field={inputController.field}
      panels={inputController.panels}
      muteText={groupController.muteText}
      toolbox={<ChatToolBox items={toolboxItems(chat)} />}
      emojis={
        <StickerPanel
          field={inputController.field}
          onStickerTap={(sticker) => void sendSticker(chat, sticker)}
        />
      }
      voiceView={<HoldToTalkButtonView hold={inputController.holdToTalk.hold} />}
      quote={
        chat.quoteMsg && <ChatQuoteView message={chat.quoteMsg} onClose={() => inputController.dropQuote()} />
      }
      onSend={() => inputController.sendTextMsg()}
      onFocus={() => chat.scrollBottom()}
    />
  )
})

function toolboxItems(chat: ChatController): ToolboxItemInfo[] {
  const { attachments } = chat.inputController
  const items = [
    { text: imTexts.toolboxAlbum, icon: Image, onTap: () => attachments.onTapAlbum() },
    { text: '拍照', icon: Camera, onTap: () => attachments.onTapCamera() },
    { text: '文件', icon: Folder, onTap: () => attachments.onTapFile() },
    { text: '个人名片', icon: IdCard, onTap: () => attachments.onTapUserCard() },
    { text: '会议', icon: Video, onTap: () => attachments.onTapMeeting() },
    { text: '定位', icon: MapPin, onTap: () => attachments.onTapLocation() },
  ]
  return chat.isSingleChat ? [...items, { text: '音视频通话', icon: Phone, onTap: () => chat.call() }] : items
}
