import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { definePage, StackEntry } from '@/platform/navigation'
import { find, put, useController } from '@/platform/registry'
import { MeetingRoomController } from './MeetingRoomController'
import styles from './MeetingRoomPage.module.css'
import { RunningMeeting } from './RunningMeeting'
import { MainVideo } from './views/MainVideo'
import { MeetingBottomControls } from './views/MeetingBottomControls'
import { MeetingTopBar } from './views/MeetingTopBar'
import { OwnScreenCover } from './views/OwnScreenCover'
import { ParticipantGrid } from './views/ParticipantGrid'
import { ParticipantList } from './views/ParticipantList'

function MeetingRoomPage() {
  const room = useController(MeetingRoomController)
  const page = useController(StackEntry)
  const end = () => room.finish()
  useEffect(
    () =>
      page.guardBack(() => {
        room.finish()
        return false
      }),
    [page, room],
  )
  return (
    <div className={styles.page}>
      <MeetingTopBar onEnd={end} />
      <MainArea />
      <MeetingBottomControls />
    </div>
  )
}

const MainArea = observer(function MainArea() {
  const { picture, isScreenSharing } = useController(MeetingRoomController).state
  return (
    <main className={styles.main}>
      {isScreenSharing ? (
        <OwnScreenCover />
      ) : (
        <>
          {picture ? <MainVideo picture={picture} /> : <ParticipantGrid />}
          {picture?.kind === 'camera' && <ParticipantList />}
        </>
      )}
    </main>
  )
})

/** The meeting that runs, whichever is asked for. It goes on when the page closes. */
export default definePage<'/meeting/room'>({
  bind: (args) => put(MeetingRoomController, find(RunningMeeting).enter(args)),
  view: MeetingRoomPage,
})
