import { Send } from 'lucide-react'
import type { ReactNode } from 'react'
import { AvatarView } from '@/design/avatar/AvatarView'
import { Button } from '@/design/button/Button'
import { Icon } from '@/design/icon/Icon'
import { imTexts } from '@/design/strings/imTexts'
import { HandleResult } from '@/platform/im_engine/codes'
import styles from './ApplicationRow.module.css'

interface Props {
  nickname: string
  faceURL: string
  /** Whether the user has sent the request. Otherwise it is for them to answer. */
  isSent: boolean
  handleResult: 0 | 1 | -1
  /** Lines below the name. */
  children?: ReactNode
  /** Opens a request that waits for the user's answer. */
  onLookOver: () => void
  onPress?: () => void
}

/** A request in a list: who has sent it, its text, and the answer. */
export function ApplicationRow(props: Props) {
  const { nickname, faceURL, isSent, handleResult, children, onLookOver, onPress } = props
  return (
    <div className={styles.row} role={onPress && 'button'} onClick={onPress}>
      <AvatarView url={faceURL} nickname={nickname} />
      <div className={styles.texts}>
        <p>{nickname}</p>
        {children}
      </div>
      {isSent && <Icon of={Send} size={20} className={styles.sent} />}
      {!isSent && handleResult === HandleResult.waiting ? (
        <Button className={styles.open} onClick={onLookOver}>
          {imTexts.lookOver}
        </Button>
      ) : (
        <span className={styles.state}>{stateText(handleResult)}</span>
      )}
    </div>
  )
}

const stateText = (handleResult: Props['handleResult']) =>
  ({
    [HandleResult.waiting]: imTexts.waitingForVerification,
    [HandleResult.accepted]: imTexts.approved,
    [HandleResult.refused]: imTexts.rejected,
  })[handleResult]
