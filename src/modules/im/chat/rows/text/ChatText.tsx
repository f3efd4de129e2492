import { useState } from 'react'
import type { RowProps } from '../RowProps'
import styles from './ChatText.module.css'
import { foldedText } from './foldedText'
import { LinkedText } from './LinkedText'

/** A text message with its links. */
export function ChatText({ chat, message: { textElem, atTextElem, quoteElem } }: RowProps) {
  const text = textElem?.content ?? atTextElem?.text ?? quoteElem?.text ?? ''
  const [isOpen, setIsOpen] = useState(false)
  const folded = foldedText(text)
  const isLong = folded !== text
  const toggle = () => {
    // Otherwise the list would jump to its end, and the user would lose their place in the text.
    chat.messageController.atNewest = false
    setIsOpen(!isOpen)
  }
  return (
    <>
      <LinkedText text={isOpen ? text : folded} />
      {isLong && (
        <button type="button" className={styles.fold} onClick={toggle}>
          {isOpen ? '收起' : '展开全文'}
        </button>
      )}
    </>
  )
}
