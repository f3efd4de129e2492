import { observer } from 'mobx-react-lite'
import type { ChatLogic } from '../ChatLogic'
import { ChatQuoteView } from '../rows/quote/ChatQuoteView'
import { ChatDisableInputBox } from './box/ChatDisableInputBox'
import { ChatInputBox } from './box/ChatInputBox'

/** What stands at the bottom of a chat. */
export const ChatComposer = observer(function ChatComposer({ chat }: { chat: ChatLogic }) {
  const { inputLogic, groupLogic } = chat
  if (groupLogic.isInvalidGroup) return <ChatDisableInputBox />
  return (
    <ChatInputBox
      field={inputLogic.inputCtrl}
      panels={inputLogic.panels}
      muteText={groupLogic.muteText}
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
