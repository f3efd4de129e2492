import { observer } from 'mobx-react-lite'
import { useEffect, useRef } from 'react'
import { definePage, OpenPage } from '@/platform/navigation'
import { useController } from '@/platform/registry'
import { keepHeightWhileTyping } from '@/platform/screen/keepHeightWhileTyping'
import { bindRoom } from './bindRoom'
import { MeetingRoomController } from './MeetingRoomController'
import styles from './MeetingRoomPage.module.css'
import { MainVideo } from './views/MainVideo'
import { MeetingBottomControls } from './views/MeetingBottomControls'
import { MeetingStatusBanner } from './views/MeetingStatusBanner'
import { MeetingTopBar } from './views/MeetingTopBar'
import { OwnScreenCover } from './views/OwnScreenCover'
import { ParticipantGrid } from './views/ParticipantGrid'
import { ParticipantList } from './views/ParticipantList'

/** The end button and the phone's back key both ask how to leave. */
const askToEnd = (room: MeetingRoomController) => void room.leaving.askHowToLeave()

function MeetingRoomPage() {
  const room = useController(MeetingRoomController)
  const page = useController(OpenPage)
  const frame = useRef<HTMLDivElement>(null)
  useEffect(() => keepHeightWhileTyping(frame.current!), [])
  useEffect(
    () =>
      page.guardBack(() => {
        askToEnd(room)
        return false
      }),
    [page, room],
  )
  return (
    <div ref={frame} className={styles.page} data-wide>
      <MeetingTopBar onEnd={() => askToEnd(room)} />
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
          <MeetingStatusBanner />
        </>
      )}
    </main>
  )
})

/** The page of the running meeting, whatever the arguments say. The meeting goes on when the page closes. */
export default definePage<'/meeting/room'>({
  bind: bindRoom,
  view: MeetingRoomPage,
})
