import { Mic } from 'lucide-react'
import { reaction, when } from 'mobx'
import { observer } from 'mobx-react-lite'
import { Icon } from '@/design/icon/Icon'
import { FloatingCard } from '@/design/overlay/FloatingCard'
import { lifeWithin } from '@/live/media/lifeWithin'
import { float, nav } from '@/platform/navigation'
import { leaveFullScreen } from '@/platform/screen/leaveFullScreen'
import type { MeetingRoomController } from '../MeetingRoomController'
import { ParticipantTile } from '../views/ParticipantTile'
import styles from './MeetingFloat.module.css'

/** Shows the meeting as a small card above all pages, until its own page is open again. */
export function floatMeeting(room: MeetingRoomController) {
  const life = lifeWithin(room.signal)
  float(<MeetingFloat room={room} />, life)
  // A film on the whole screen would hide that the host has opened the user's microphone.
  reaction(
    () => room.state.me.hasAudio,
    (isHeard) => isHeard && leaveFullScreen(),
    { signal: life.signal },
  )
  when(
    () => !room.state.isMinimized,
    () => life.abort(),
    life,
  )
}

/** The small card with the person who is speaking, otherwise the host. A tap opens the meeting's page. */
const MeetingFloat = observer(function MeetingFloat({ room }: { room: MeetingRoomController }) {
  const { onlineUsers, host, me, isConnected } = room.state
  const user = onlineUsers.find(({ isSpeaking }) => isSpeaking) ?? host ?? me
  const nameInRoom = user === me ? '我' : undefined
  const label = isConnected ? nameInRoom : '连接中...'
  return (
    <FloatingCard label="回到会议" onPress={() => nav.to('/meeting/room', room.args)}>
      <span className={styles.card}>
        <ParticipantTile
          as="span"
          user={user}
          label={label}
          isHost={isConnected && user === host}
          size={72}
          isSmall
        />
        {/* The host can open it, and a toast alone is soon gone. The user's own tile shows it anyway. */}
        {me.hasAudio && user !== me && (
          <span className={styles.ownMicrophone} role="img" aria-label="麦克风已打开">
            <Icon of={Mic} size={14} />
          </span>
        )}
      </span>
    </FloatingCard>
  )
})
