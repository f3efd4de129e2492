import { AudioLines, CirclePlus, Keyboard, Smile } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Icon } from '@/design/icon/Icon'
import { imTexts } from '@/design/strings/imTexts'
import { useHeldBack } from '@/platform/navigation'
import styles from './ChatInputBox.module.css'
import { ChatTextField } from './ChatTextField'
import { EmojiPicker } from './emoji/EmojiPicker'
import type { InputPanels } from './InputPanels'
import { SendGlyph } from './SendGlyph'
import type { TextEditing } from './TextEditing'

interface Props {
  field: TextEditing
  panels: InputPanels
  hint?: string
  /** Runs when the send button is tapped. Without it there is no send button. */
  onSend?: () => void
  onFocus?: () => void
  /** The panel behind the plus button. Without it there is no plus button. */
  toolbox?: ReactNode
  /** Replaces the usual panel of emojis. */
  emojis?: ReactNode
  /** Replaces the text field while the user wants to speak. Without it there is no button for speaking. */
  voiceView?: ReactNode
  /** Stands above the bar. */
  quote?: ReactNode
  /** Why the user can't write now. Replaces the text field. */
  muteText?: ReactNode
}

/** A text field with its buttons, and the panels that open under it. */
export const ChatInputBox = observer(function ChatInputBox(props: Props) {
  const { field, panels, hint, onSend, onFocus, toolbox, voiceView, quote, muteText } = props
  const { emojis = <EmojiPicker field={field} canSearch /> } = props
  const isMuted = !!muteText
  const isEmojiOpen = !isMuted && panels.open === 'emoji'
  const isVoiceOpen = !isMuted && panels.open === 'voice' && !field.isAwaited
  const panel = isMuted ? null : panels.shown
  useHeldBack(() => panels.close(), panel !== null && panel === panels.open)
  return (
    <div className={styles.box}>
      {quote}
      {/* This keeps the focus in the text field when a button is tapped. Otherwise the keyboard would close. */}
      <div
        className={styles.bar}
        onMouseDown={(event) => {
          if (!(event.target instanceof HTMLTextAreaElement)) event.preventDefault()
        }}
      >
        {voiceView && (
          <button
            type="button"
            aria-label={isVoiceOpen ? '键盘' : '语音'}
            disabled={isMuted}
            onClick={() => panels.toggleVoice()}
          >
            <Icon of={isVoiceOpen ? Keyboard : AudioLines} size={26} weight={1.5} />
          </button>
        )}
        {isMuted ? (
          <p className={styles.muted}>{muteText}</p>
        ) : isVoiceOpen ? (
          <div>{voiceView}</div>
        ) : (
          <ChatTextField
            field={field}
            hint={hint}
            onFocus={() => {
              void panels.giveWay()
              onFocus?.()
            }}
          />
        )}
        <button
          type="button"
          aria-label={isEmojiOpen ? '键盘' : '表情'}
          disabled={isMuted}
          onClick={() => panels.toggleEmoji()}
        >
          <Icon of={isEmojiOpen ? Keyboard : Smile} size={26} weight={1.5} />
        </button>
        {onSend && !field.isEmpty && !isMuted ? (
          <button type="button" aria-label={imTexts.send} onClick={onSend}>
            <Icon of={SendGlyph} />
          </button>
        ) : (
          toolbox && (
            <button
              type="button"
              aria-label="更多"
              aria-expanded={panels.open === 'toolbox'}
              disabled={isMuted}
              onClick={() => panels.toggleToolbox()}
            >
              <Icon of={CirclePlus} size={26} weight={1.5} />
            </button>
          )
        )}
      </div>
      <div className={styles.room} style={{ height: panel ? panels.room : 0 }}>
        {panel && (
          <div key={panel} className={styles.panel}>
            {panel === 'emoji' ? emojis : toolbox}
          </div>
        )}
      </div>
    </div>
  )
})
