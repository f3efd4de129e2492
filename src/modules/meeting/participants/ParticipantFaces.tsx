import type { ParticipantInfo } from '@/api/records/meeting/NewMeeting'
import { AvatarView } from '@/design/avatar/AvatarView'
import styles from './ParticipantFaces.module.css'

interface Props {
  people: readonly ParticipantInfo[]
  onPress?: () => void
}

/** The participants' pictures in a row at the foot of a card. A long row scrolls sideways. */
export const ParticipantFaces = ({ people, onPress }: Props) =>
  people.length > 0 && (
    <div className={styles.faces} data-scroll-x onClick={onPress}>
      {people.map(({ userId, faceUrl, nickname, isGroup }) => (
        <AvatarView key={userId} url={faceUrl} nickname={nickname || '?'} isGroup={isGroup} size={36} />
      ))}
    </div>
  )
