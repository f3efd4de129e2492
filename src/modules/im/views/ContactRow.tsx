import type { LucideIcon } from 'lucide-react'
import type { ReactNode } from 'react'
import { showName } from '@/core/messaging/showName'
import { AvatarView } from '@/design/avatar/AvatarView'
import { Icon } from '@/design/icon/Icon'
import styles from './ContactRow.module.css'

interface Props {
  person: { userID: string; nickname: string; remark?: string; faceURL: string }
  isGroup?: boolean
  /** In place of the name. */
  label?: ReactNode
  /** In place of the face: an icon on its colour. */
  sign?: { icon: LucideIcon; colour: string }
  /** Before the face. */
  leading?: ReactNode
  /** Of a row that can be chosen. */
  isChosen?: boolean
  /** At the end of a row that is no button itself. */
  children?: ReactNode
  onPress?: () => void
}

/** One person in a list, or a group. */
export function ContactRow({ person, isGroup, label, sign, leading, isChosen, children, onPress }: Props) {
  const name = showName(person)
  const Row = onPress ? 'button' : 'div'
  return (
    <Row type={onPress && 'button'} className={styles.row} aria-pressed={isChosen} onClick={onPress}>
      {leading}
      {sign ? (
        <span className={styles.sign} style={{ background: sign.colour }}>
          <Icon of={sign.icon} size={24} />
        </span>
      ) : (
        <AvatarView url={person.faceURL} nickname={name} isGroup={isGroup} />
      )}
      <span className={styles.name}>{label ?? name}</span>
      {children}
    </Row>
  )
}
