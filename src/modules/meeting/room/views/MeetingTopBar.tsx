import { ChevronLeft, SwitchCamera, Volume2 } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { Icon } from '@/design/icon/Icon'
import { explainSpeaker } from '@/live/views/explainSpeaker'
import { useController } from '@/platform/registry'
import { runningTime } from '../../lengthTexts'
import { MeetingRoomController } from '../MeetingRoomController'
import styles from './MeetingTopBar.module.css'

export const MeetingTopBar = observer(function MeetingTopBar({ onEnd }: { onEnd: () => void }) {
  const { args, state, media } = useController(MeetingRoomController)
  return (
    <header className={styles.bar}>
      <button type="button" aria-label="返回" onClick={onEnd}>
        <Icon of={ChevronLeft} size={26} />
      </button>
      {!state.isScreenSharing && (
        <>
          <button type="button" aria-label="扬声器" onClick={explainSpeaker}>
            <Icon of={Volume2} size={22} />
          </button>
          {state.me.hasVideo && (
            <button type="button" aria-label="切换摄像头" onClick={() => media.switchCamera()}>
              <Icon of={SwitchCamera} size={22} />
            </button>
          )}
        </>
      )}
      <div className={styles.title}>
        <h1>{args.roomTitle}</h1>
        <RunningTime />
      </div>
      <button type="button" className={styles.end} onClick={onEnd}>
        {state.isHost ? '结束' : '离开'}
      </button>
    </header>
  )
})

/** A component of its own, so that the bar isn't drawn again every second. */
const RunningTime = observer(function RunningTime() {
  const { isConnected, elapsedSeconds } = useController(MeetingRoomController).state
  return (
    <p className={styles.time} data-connected={isConnected ? '' : undefined}>
      {isConnected ? runningTime(elapsedSeconds) : '连接中...'}
    </p>
  )
})
