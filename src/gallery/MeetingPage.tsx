/*
 * Shows the real meeting room on sample state, with a row of buttons that change that state
 * directly. The bind step puts a prepared controller into the registry before the view looks it
 * up. The room's view gets no props here; the buttons write to the controller's state, and the
 * observer redraws this page when something it read has changed.
 */
import { observer } from 'mobx-react-lite'
import { MeetingRoomController } from '@/modules/meeting/room/MeetingRoomController'
import room from '@/modules/meeting/room/MeetingRoomPage'
import { Participant } from '@/modules/meeting/room/Participant'
import { definePage } from '@/platform/navigation'
import { put, useController } from '@/platform/registry'
import styles from './gallery.module.css'

const NAMES = ['小红', '小刚', 'Alice Wong', '住在城西的王老师', '小美', 'bob', '阿杰', '李雷']

/** A meeting without a network. Each tap shows another state of it. */
const MeetingPage = observer(function MeetingPage() {
  const { state } = useController(MeetingRoomController)
  const { me, onlineUsers } = state
  const sharer = onlineUsers[1]
  // Rebuilt on each render, so the handlers work with the current onlineUsers and sharer.
  const scenes = {
    人: () => {
      // Steps through 1, 2, 5 and 9 people. Nine isn't a key, so it falls back to 1. The list is
      // me plus next - 1 names, and nine people use all eight names.
      const next = { 1: 2, 2: 5, 5: 9 }[onlineUsers.length] ?? 1
      state.onlineUsers = [me, ...NAMES.slice(0, next - 1).map(somebody)]
    },
    说话: () => {
      for (const user of onlineUsers) user.isLoud = !user.isLoud
    },
    主持: () => {
      state.currentHostId = state.isHost && sharer ? sharer.userId : me.userId
    },
    镜头: () => {
      if (state.host) state.host.hasVideo = !state.host.hasVideo
    },
    共享: () => {
      // Steps from nobody to me, then to the second person, then to nobody. An id that isn't a
      // key, or a missing second person, gives undefined and so null.
      state.currentSharerId =
        { '': me.userId, [me.userId]: sharer?.userId }[state.currentSharerId ?? ''] ?? null
    },
    静音: () => {
      state.isAllMuted = !state.isAllMuted
    },
    录制: () => {
      state.recordingStatus = state.recordingStatus === 'recording' ? 'deleted' : 'recording'
    },
    转写: () => {
      // Must come before the flip, as it needs the old value: stopped is true just when this tap
      // ends a running transcription.
      state.transcriptionStopped = state.isTranscribing
      state.isTranscribing = !state.isTranscribing
    },
  }
  return (
    <>
      <room.view />
      <div className={styles.scenes}>
        {Object.entries(scenes).map(([name, change]) => (
          <button key={name} type="button" onClick={change}>
            {name}
          </button>
        ))}
      </div>
    </>
  )
})

function somebody(name: string, at: number): Participant {
  // Ids go on from my own 1001: the first name gets 1002. Positions 0, 3 and 6 have no audio.
  const user = new Participant(`100${at + 2}`)
  user.learn({ nickname: name, hasAudio: at % 3 > 0 })
  return user
}

function sampleRoom() {
  // This local room hides the imported page of the same name inside the function.
  const room = new MeetingRoomController({
    roomId: '1',
    roomTitle: '周末爬山准备会',
    userId: '1001',
    userName: '小明',
  })
  room.state.me.hasAudio = true
  room.state.isConnected = true
  return room
}

export default definePage({ bind: () => put(MeetingRoomController, sampleRoom()), view: MeetingPage })
