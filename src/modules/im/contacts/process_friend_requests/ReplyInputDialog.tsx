/*
 * Asks for a reply in a dismissible dialog and resolves with what was typed. The text lives in the
 * dialog's own state until a button closes it: sending passes it on as it stands, neither trimmed
 * nor checked for being empty, while cancelling passes nothing.
 */
import { useState } from 'react'
import { nav } from '@/platform/navigation'
import { XDivider } from '@/x_app_design/text/XDivider'
import { XVerticalDivider } from '@/x_app_design/text/XVerticalDivider'
import styles from './ReplyInputDialog.module.css'

export const ReplyInputDialog = {
  /** Answers the text that is to be sent. */
  show: (text: string): Promise<string | undefined> =>
    nav.show<string>((close) => <Dialog initial={text} onClose={close} />, { dismissible: true }),
}

function Dialog({ initial, onClose }: { initial: string; onClose: (text?: string) => void }) {
  // `initial` only seeds the state: a later change of the prop wouldn't alter what is in the
  // field.
  const [text, setText] = useState(initial)
  return (
    <div className={styles.dialog}>
      <h2>回复</h2>
      <textarea
        value={text}
        rows={1}
        placeholder="请输入回复内容"
        aria-label="回复内容"
        autoFocus
        onChange={({ target }) => setText(target.value)}
      />
      <XDivider />
      <div className={styles.buttons}>
        <button type="button" onClick={() => onClose()}>
          取消
        </button>
        <XVerticalDivider />
        <button type="button" className={styles.send} onClick={() => onClose(text)}>
          发送
        </button>
      </div>
    </div>
  )
}
