import { useState } from 'react'
import { MatchTextView } from '@/modules/im/chat/rows/text/MatchTextView'
import type { MatchPattern } from '@/modules/im/chat/rows/text/matchText'
import { nav } from '@/platform/navigation'
import { launcher } from '@/platform/opener/launcher'
import type { RowProps } from '../RowProps'
import styles from './ChatText.module.css'
import { foldedText } from './foldedText'

/** A link to a page of this application opens over the chat, not in a second window. */
const follow = (link: string) => nav.openLink(link) || launcher.open(link)

const LINKS: MatchPattern[] = [{ type: 'url', onTap: follow }]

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
      <MatchTextView
        text={isOpen ? text : folded}
        patterns={LINKS}
        className={styles.text}
        linkClassName={styles.link}
      />
      {isLong && (
        <button type="button" className={styles.fold} onClick={toggle}>
          {isOpen ? '收起' : '展开全文'}
        </button>
      )}
    </>
  )
}
