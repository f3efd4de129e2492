import type { LucideIcon } from 'lucide-react'
import type { ReactNode } from 'react'
import { showName } from '@/core/messaging/showName'
import { AvatarView } from '@/design/avatar/AvatarView'
import { Icon } from '@/design/icon/Icon'
import styles from './ContactRow.module.css'

interface Props {
  person: { userID: string; nickname: string; remark?: string; faceURL: string }
  isGroup?: boolean
  /** Replaces the name. */
  label?: ReactNode
  /** Replaces the avatar by an icon on a coloured ground. */
  sign?: { icon: LucideIcon; colour: string }
  /** Stands before the avatar. */
  leading?: ReactNode
  /** Whether the row is chosen. Only for rows that can be chosen. */
  isChosen?: boolean
  /** Stands at the end of the row. Only for rows without `onPress`. */
  children?: ReactNode
  onPress?: () => void
}

/** A person or a group in a list. */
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
