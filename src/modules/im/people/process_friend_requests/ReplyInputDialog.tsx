/*
 * Asks for the text of a reply in a dialog that opens with a given draft. The dialog keeps the
 * text in its own state while the user types and hands it over on closing, so the caller learns
 * nothing of a cancelled edit.
 */
import { useState } from 'react'
import { ConfirmFrame } from '@/design/dialog/ConfirmFrame'
import { GrowingField } from '@/design/form/GrowingField'
import { nav } from '@/platform/navigation'
import styles from './ReplyInputDialog.module.css'

export const ReplyInputDialog = {
  /** Answers the text to send; undefined if the user cancels. */
  show: (text: string): Promise<string | undefined> =>
    nav.show<string>((close) => <Dialog initial={text} onClose={close} />, { dismissible: true }),
}

function Dialog({ initial, onClose }: { initial: string; onClose: (text?: string) => void }) {
  // The draft counts just for the first render, and after that the field follows what is typed.
  const [text, setText] = useState(initial)
  return (
    <ConfirmFrame
      title="回复"
      confirmText="发送"
      onClose={(isConfirmed) => onClose(isConfirmed ? text : undefined)}
    >
      <GrowingField
        className={styles.reply}
        value={text}
        rows={1}
        placeholder="请输入回复内容"
        aria-label="回复内容"
        autoFocus
        onChange={({ target }) => setText(target.value)}
      />
    </ConfirmFrame>
  )
}
