import { Star } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Icon } from '@/design/icon/Icon'
import { Face } from '../../participants/Face'
import type { Participant } from '../Participant'
import styles from './ParticipantTile.module.css'
import { SpeakingMicIcon } from './SpeakingMicIcon'

interface Props {
  user: Participant
  /** Shows in place of the person's name. */
  label?: string
  /** Marks the person as the host. */
  isHost?: boolean
  /** For a tile on a picture or a card, where there is little room. */
  isSmall?: boolean
  /** The size of the person's picture, in units of the design. */
  size?: number
  /** The element to draw, if the tile isn't part of a list. */
  as?: 'span'
}

/** A person in the room. When they begin to speak, only the ring and the microphone are drawn again. */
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

const Ring = observer(function Ring(props: { user: Participant; isHost?: boolean; children: ReactNode }) {
  const { user, isHost, children } = props
  const mark = user.isSpeaking ? 'speaking' : isHost ? 'host' : user.hasAudio ? 'open' : undefined
  return (
    <span className={styles.ring} data-mark={mark}>
      {children}
    </span>
  )
})

const Microphone = observer(function Microphone({ user, size }: { user: Participant; size: number }) {
  return <SpeakingMicIcon isSpeaking={user.isSpeaking} isMicOn={user.hasAudio} size={size} />
})
