import { ScreenShareOff } from 'lucide-react'
import { useController } from '@/platform/registry'
import { MeetingRoomController } from '../MeetingRoomController'
import styles from './OwnScreenCover.module.css'
import { RoomButton } from './RoomButton'

/**
 * Covers the meeting while the user shares the screen. Otherwise the shared picture would contain itself again and
 * again.
 */
export function OwnScreenCover() {
  const { media } = useController(MeetingRoomController)
  return (
    <div className={styles.cover}>
      你正在共享屏幕
      <RoomButton
        icon={ScreenShareOff}
        label="停止共享"
        look="alarming"
        onPress={() => media.toggleScreenShare()}
      />
    </div>
  )
}
