import { MatchTextView } from '@/im_common/match_text/MatchTextView'
import type { MatchPattern } from '@/im_common/match_text/matchText'
import { openLink } from '@/platform/opener/openLink'
import type { RowProps } from '../RowProps'
import styles from './ChatText.module.css'

const LINKS: MatchPattern[] = [
  {
    type: 'custom',
    expression: String.raw`(www\.[^\s]+)`,
    onTap: (link) => openLink(link.startsWith('http') ? link : `http://${link}`),
  },
  { type: 'url', onTap: openLink },
]

/** What somebody has written, with its links. */
export function ChatText({ message: { textElem, atTextElem, quoteElem } }: RowProps) {
  const text = textElem?.content ?? atTextElem?.text ?? quoteElem?.text ?? ''
  return <MatchTextView text={text} patterns={LINKS} className={styles.text} linkClassName={styles.link} />
}
