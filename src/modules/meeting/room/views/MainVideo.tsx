import { User } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Icon } from '@/design/icon/Icon'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import { LiveVideo } from '@/live/views/LiveVideo'
import { useController } from '@/platform/registry'
import { Face } from '../../participants/Face'
import { MeetingRoomController } from '../MeetingRoomController'
import type { Picture } from '../RoomState'
import styles from './MainVideo.module.css'

/** The host's camera or a shared screen. Until the picture arrives, the name of the person shows. */
export const MainVideo = observer(function MainVideo({ picture: { user, kind } }: { picture: Picture }) {
  const { state, stay } = useController(MeetingRoomController)
  const { displayName } = user
  const isMine = user === state.me
  const remote = stay?.remoteUsers.get(user.userId)
  const stream = isMine ? stay?.local.preview : remote?.receivesVideo ? remote.stream : null
  const isScreen = kind === 'screen'
  return (
    <div className={styles.area}>
      {isScreen ? (
        <div className={styles.connecting}>
          <ActivityIndicator size={32} />
          正在连接共享屏幕…
        </div>
      ) : (
        <div className={styles.person}>
          <Face name={displayName} url={null} size={120} className={styles.face} />
          <b>{displayName}</b>
          正在链接主持人视频...
        </div>
      )}
      {stream && (
        <Live
          key={stream.id}
          stream={stream}
          isMirrored={isMine && stay?.local.cameraSide === 'front'}
          isWhole={isScreen}
          tag={isScreen ? `${displayName} 正在共享屏幕` : isMine ? `${displayName}（主持人）` : displayName}
        />
      )}
    </div>
  )
})

interface LiveProps {
  stream: MediaStream
  isMirrored: boolean
  isWhole: boolean
  tag: string
}

function Live({ tag, ...video }: LiveProps) {
  const [isHere, setIsHere] = useState(false)
  return (
    <div className={styles.live} data-here={isHere ? '' : undefined}>
      <LiveVideo {...video} onPicture={() => setIsHere(true)} />
      <p className={styles.tag}>
        <Icon of={User} size={14} />
        {tag}
      </p>
    </div>
  )
}
