import { AvatarView } from '@/design/avatar/AvatarView'
import { Divider } from '@/design/text/Divider'
import { viewUserInfo } from '../../actions/taps'
import type { RowProps } from '../RowProps'
import { CardFrame } from './CardFrame'
import styles from './ChatCardView.module.css'

/** The contact card of a person. */
export function ChatCardView({ chat, message: { cardElem } }: RowProps) {
  if (!cardElem) return null
  const { userID, nickname, faceURL } = cardElem
  const name = nickname.trim() || '未知用户'
  const open = () => viewUserInfo(chat, { userID, nickname, faceURL }, { forceCanAdd: true })
  return (
    <CardFrame onPress={userID ? open : undefined}>
      <div className={styles.person}>
        <AvatarView url={faceURL} nickname={name} size={42} />
        <h4>{name}</h4>
      </div>
      <Divider />
      <p className={styles.kind}>个人名片</p>
    </CardFrame>
  )
}
