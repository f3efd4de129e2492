import { Camera, Folder, IdCard, Image, MapPin, Phone, Video } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { StrRes } from '@/x_app_design/strings/StrRes'
import { StickerPanel } from '../../stickers/panel/StickerPanel'
import { sendSticker } from '../../stickers/sendSticker'
import type { ChatLogic } from '../ChatLogic'
import { ChatQuoteView } from '../rows/quote/ChatQuoteView'
import { HoldToTalkButtonView } from '../voice/HoldToTalkButtonView'
import { ChatDisableInputBox } from './box/ChatDisableInputBox'
import { ChatInputBox } from './box/ChatInputBox'
import { ChatToolBox, type ToolboxItemInfo } from './box/ChatToolBox'

/** What stands at the bottom of a chat. */
export const ChatComposer = observer(function ChatComposer({ chat }: { chat: ChatLogic }) {
  const { inputLogic, groupLogic } = chat
  if (groupLogic.isInvalidGroup) return <ChatDisableInputBox />
  return (
    <ChatInputBox
      field={inputLogic.inputCtrl}
      panels={inputLogic.panels}
      muteText={groupLogic.muteText}
      toolbox={<ChatToolBox items={toolboxItems(chat)} />}
      emojis={
        <StickerPanel
          field={inputLogic.inputCtrl}
          onStickerTap={(sticker) => void sendSticker(chat, sticker)}
        />
      }
      voiceView={<HoldToTalkButtonView hold={inputLogic.holdToTalk.hold} />}
      quote={
        chat.quoteMsg && (
          <ChatQuoteView message={chat.quoteMsg} onClose={() => inputLogic.clearedQuoteMsg()} />
        )
      }
      onSend={() => inputLogic.sendTextMsg()}
      onFocus={() => chat.scrollBottom()}
    />
  )
})

function toolboxItems(chat: ChatLogic): ToolboxItemInfo[] {
  const { attachments } = chat.inputLogic
  const items = [
    { text: StrRes.toolboxAlbum, icon: Image, onTap: () => attachments.onTapAlbum() },
    { text: '拍照', icon: Camera, onTap: () => attachments.onTapCamera() },
    { text: '文件', icon: Folder, onTap: () => attachments.onTapFile() },
    { text: '个人名片', icon: IdCard, onTap: () => attachments.onTapUserCard() },
    { text: '会议', icon: Video, onTap: () => attachments.onTapMeeting() },
    { text: '定位', icon: MapPin, onTap: () => attachments.onTapLocation() },
  ]
  return chat.isSingleChat ? [...items, { text: '音视频通话', icon: Phone, onTap: () => chat.call() }] : items
}
