import { Megaphone } from 'lucide-react'
import { Icon } from '@/design/icon/Icon'
import { imTexts } from '@/design/strings/imTexts'
import { noticeText } from '@/modules/im/messages/noticeText'
import { imEngine } from '@/platform/im_engine'
import type { RowProps } from '../RowProps'
import styles from './ChatNoticeView.module.css'

/** The announcement of a group. */
export const ChatNoticeView = ({ message }: RowProps) => (
  <div className={styles.notice}>
    <h4>
      <Icon of={Megaphone} size={24} weight={1.6} />
      {imTexts.groupAc}
    </h4>
    <p>{noticeText(message, imEngine.userID)}</p>
  </div>
)
