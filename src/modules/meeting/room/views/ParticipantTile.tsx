import { Star } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Icon } from '@/design/icon/Icon'
import { Face } from '../../participants/Face'
import type { SrsOnlineUser } from '../SrsOnlineUser'
import styles from './ParticipantTile.module.css'
import { SpeakingMicIcon } from './SpeakingMicIcon'

interface Props {
  user: SrsOnlineUser
  /** In place of his name. */
  label?: string
  /** Marked as such. */
  isHost?: boolean
  /** On a picture, where little room is. */
  isSmall?: boolean
  /** Of his face, in units of the design. */
  size?: number
  /** Where it stands in no list. */
  as?: 'span'
}

/** Somebody in the room. When he begins to speak, his ring and his microphone are drawn anew and nothing else. */
export const ParticipantTile = observer(function ParticipantTile(props: Props) {
  const { user, label, isHost, isSmall, size = isSmall ? 52 : 56, as: Tag = 'li' } = props
  const { displayName, avatarUrl } = user
  return (
    <Tag className={styles.tile} data-small={isSmall ? '' : undefined}>
      <Ring user={user} isHost={isHost}>
        <Face name={displayName} url={avatarUrl} size={size} />
      </Ring>
      <span className={styles.plate}>
        {isHost && <Icon of={Star} size={10} filled className={styles.star} />}
        <span>{label ?? displayName}</span>
        <Microphone user={user} size={isSmall ? 11 : 13} />
      </span>
    </Tag>
  )
})

const Ring = observer(function Ring(props: { user: SrsOnlineUser; isHost?: boolean; children: ReactNode }) {
  const { user, isHost, children } = props
  const mark = user.isSpeaking ? 'speaking' : isHost ? 'host' : user.hasAudio ? 'open' : undefined
  return (
    <span className={styles.ring} data-mark={mark}>
      {children}
    </span>
  )
})

const Microphone = observer(function Microphone({ user, size }: { user: SrsOnlineUser; size: number }) {
  return <SpeakingMicIcon isSpeaking={user.isSpeaking} isMicOn={user.hasAudio} size={size} />
})
