import { Ellipsis, type LucideIcon, Mic, MicOff, ScreenShare, Users, Video, VideoOff } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { UnreadCountView } from '@/design/badge/UnreadCountView'
import { useController } from '@/platform/registry'
import { MeetingRoomController } from '../MeetingRoomController'
import { PeopleSheet } from '../people/PeopleSheet'
import type { RoomState } from '../RoomState'
import styles from './MeetingBottomControls.module.css'
import { MeetingMoreSheet } from './MeetingMoreSheet'
import { RoomButton } from './RoomButton'

interface Look {
  icon: LucideIcon
  label: string
  look?: 'active' | 'greyed'
}

export const MeetingBottomControls = observer(function MeetingBottomControls() {
  const room = useController(MeetingRoomController)
  const { state, media } = room
  return (
    <footer className={styles.bar}>
      <RoomButton {...microphoneOf(state)} isOn={state.me.hasAudio} onPress={() => media.toggleMute()} />
      <RoomButton {...cameraOf(state)} isOn={state.me.hasVideo} onPress={() => media.toggleVideo()} />
      <RoomButton
        icon={ScreenShare}
        label={state.isScreenSharing ? '关闭共享' : '共享屏幕'}
        look={state.isScreenSharing ? 'active' : undefined}
        isOn={state.isScreenSharing}
        onPress={() => media.toggleScreenShare()}
      />
      <RoomButton icon={Users} label="会议成员" onPress={() => PeopleSheet.show(room)} />
      <RoomButton
        icon={Ellipsis}
        label="更多"
        badge={<UnreadCountView count={state.unreadChatCount} />}
        onPress={() => MeetingMoreSheet.show(room)}
      />
    </footer>
  )
})

function microphoneOf({ me, isMicrophoneLocked }: RoomState): Look {
  if (me.hasAudio) return { icon: Mic, label: '关闭语音', look: 'active' }
  if (isMicrophoneLocked) return { icon: MicOff, label: '已全员静音', look: 'greyed' }
  return { icon: MicOff, label: '开启语音' }
}

function cameraOf({ me, isHost }: RoomState): Look {
  if (me.hasVideo) return { icon: Video, label: '关闭视频', look: 'active' }
  return { icon: VideoOff, label: '开启视频', look: isHost ? undefined : 'greyed' }
}
