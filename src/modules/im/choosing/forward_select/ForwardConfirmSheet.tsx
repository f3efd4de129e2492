import { ChevronLeft, ChevronRight } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { SheetFrame } from '@/design/dialog/SheetFrame'
import { Icon } from '@/design/icon/Icon'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import { imTexts } from '@/design/strings/imTexts'
import { ChatItemView } from '@/modules/im/chat/rows/ChatItemView'
import { ChatInputBox } from '@/modules/im/composer/ChatInputBox'
import { InputPanels } from '@/modules/im/composer/InputPanels'
import { TextEditing } from '@/modules/im/composer/TextEditing'
import { VoiceRecordBar } from '@/modules/im/composer/voice/VoiceRecordBar'
import { ContactRow } from '@/modules/im/views/ContactRow'
import { SessionType } from '@/platform/im_engine/codes'
import { nav } from '@/platform/navigation'
import { type ChatTarget, keyOf } from '../targets/ChatTargets'
import styles from './ForwardConfirmSheet.module.css'
import { ForwardPreview } from './ForwardPreview'

interface Options {
  title: string
  targets: ChatTarget[]
}

/** Asks before something is sent. Answers the text to send along, which may be ""; undefined if the user cancels. */
export const showForwardConfirmSheet = (options: Options): Promise<string | undefined> =>
  nav.show<string>(
    (close, { signal }) => <ForwardConfirmSheet {...options} signal={signal} onClose={close} />,
    {
      kind: 'sheet',
      dismissible: true,
    },
  )

interface Props extends Options {
  /** Aborts when the sheet closes. */
  signal: AbortSignal
  onClose: (remark?: string) => void
}

function ForwardConfirmSheet({ title, targets, signal, onClose }: Props) {
  const [remark] = useState(() => new TextEditing())
  const [panels] = useState(() => new InputPanels(remark))
  const [preview, setPreview] = useState<ForwardPreview | null>(null)
  if (preview)
    return (
      <SheetFrame
        title={preview.target.nickname}
        leading={
          <button type="button" aria-label="返回" onClick={() => setPreview(null)}>
            <Icon of={ChevronLeft} />
          </button>
        }
        onClose={() => onClose()}
      >
        <Messages preview={preview} />
      </SheetFrame>
    )
  return (
    <SheetFrame
      title={title}
      onClose={() => onClose()}
      footer={
        <div className={styles.end}>
          <ChatInputBox
            field={remark}
            panels={panels}
            hint="请输入留言消息~"
            voiceView={<VoiceRecordBar signal={signal} />}
          />
          <div className={styles.buttons}>
            <button type="button" onClick={() => onClose()}>
              {imTexts.cancel}
            </button>
            <button type="button" className={styles.send} onClick={() => onClose(remark.text.trim())}>
              {imTexts.send}
            </button>
          </div>
        </div>
      }
    >
      <div className={styles.targets}>
        {targets.map((target) => (
          <ContactRow
            key={keyOf(target)}
            person={{ ...target, userID: target.sourceID }}
            isGroup={target.sessionType === SessionType.group}
            onPress={() => setPreview(new ForwardPreview(target))}
          >
            <Icon of={ChevronRight} size={16} />
          </ContactRow>
        ))}
      </div>
    </SheetFrame>
  )
}

const Messages = observer(function Messages({ preview }: { preview: ForwardPreview }) {
  const { chat, messages } = preview
  return (
    <div className={styles.preview}>
      {!messages && <ActivityIndicator />}
      {messages?.length === 0 && '暂无聊天记录'}
      {messages && messages.length > 0 && (
        <div className={styles.messages}>
          <div inert>
            {messages.map((message) => (
              <ChatItemView key={message.clientMsgID} chat={chat} message={message} />
            ))}
          </div>
        </div>
      )}
    </div>
  )
})
