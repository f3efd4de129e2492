import { observer } from 'mobx-react-lite'
import { useController } from '@/platform/registry'
import { MeetingRoomController } from '../MeetingRoomController'
import styles from './ParticipantList.module.css'
import { ParticipantTile } from './ParticipantTile'

/** The people at the edge of the host's picture: the user first, then the host, then the others. */
export const ParticipantList = observer(function ParticipantList() {
  const { onlineUsers, me, host } = useController(MeetingRoomController).state
  const leaders = host && host !== me ? [me, host] : [me]
  return (
    <ul className={styles.list}>
      {[...leaders, ...onlineUsers.filter((user) => !leaders.includes(user))].map((user) => (
        <ParticipantTile
          key={user.userId}
          user={user}
          label={user === me ? '我' : undefined}
          isHost={user === host}
          isSmall
        />
      ))}
    </ul>
  )
})
