import { observer } from 'mobx-react-lite'
import { useController } from '@/platform/registry'
import { MeetingRoomController } from '../MeetingRoomController'
import styles from './ParticipantGrid.module.css'
import { ParticipantTile } from './ParticipantTile'

/** Everybody in rows of four, the user first. Shown while there is neither a shared screen nor a camera picture. */
export const ParticipantGrid = observer(function ParticipantGrid() {
  const { onlineUsers, me } = useController(MeetingRoomController).state
  return (
    <div className={styles.room}>
      <ul className={styles.grid}>
        {onlineUsers.map((user) => (
          <ParticipantTile
            key={user.userId}
            user={user}
            label={user === me ? `${me.displayName}(我)` : undefined}
          />
        ))}
      </ul>
    </div>
  )
})
