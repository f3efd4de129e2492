import { renderToStaticMarkup } from 'react-dom/server'
import { expect, it } from 'vitest'
import { OpenPage } from '@/platform/navigation'
import { Scope } from '@/platform/registry'
import { ScopeContext } from '@/platform/registry/useController'
import { MeetingRoomController } from './MeetingRoomController'
import page from './MeetingRoomPage'
import { Participant } from './Participant'
import type { RoomState } from './RoomState'
import '@tests/application'

interface Scene {
  state?: Partial<RoomState>
  me?: Partial<Participant>
  host?: Partial<Participant>
}

/** The text that a guest, 小明, reads on the page. The host is 小红. */
function read(scene: Scene): string {
  const person = { avatarUrl: '/face.jpg', userName: '小明', userId: '1001' }
  const room = new MeetingRoomController({ roomId: '1', roomTitle: '周会', creatorId: '1002', ...person })
  const host = new Participant('1002')
  host.learn({ nickname: '小红', faceUrl: '/face.jpg' })
  room.state.onlineUsers.push(host)
  Object.assign(room.state, scene.state)
  Object.assign(room.state.me, scene.me)
  Object.assign(host, scene.host)
  const scope = new Scope('room')
  scope.put(MeetingRoomController, room)
  scope.put(OpenPage, {} as OpenPage)
  const html = renderToStaticMarkup(
    <ScopeContext value={scope}>
      <page.view />
    </ScopeContext>,
  )
  return html.replace(/<[^>]+>/g, ' ').replace(/\s+/g, ' ')
}

const host = { hasVideo: true }
const recordingStatus = 'recording'

it.each<[string, Scene, shown: string, absent?: string]>([
  ['faces while there is no picture', {}, '小明(我) 小红 开启语音'],
  ['the host’s camera with the people beside it', { host }, '小红 正在链接主持人视频... 我 小红 开启语音'],
  [
    'somebody’s screen alone',
    { host, state: { currentSharerId: '1002' } },
    '正在连接共享屏幕… 开启语音',
    '小明',
  ],
  [
    'nothing behind the own screen',
    { host, state: { currentSharerId: '1001', isScreenSharing: true, recordingStatus } },
    '你正在共享屏幕 停止共享 开启语音 开启视频 关闭共享',
    '录制中',
  ],
  ['who can’t speak', { state: { isAllMuted: true } }, '已全员静音', '开启语音'],
  [
    'who speaks though all are muted',
    { state: { isAllMuted: true }, me: { hasAudio: true } },
    '关闭语音',
    '已全员静音',
  ],
  ['what is kept', { state: { recordingStatus, isTranscribing: true } }, '录制中 转写中'],
  ['no transcript without a recording', { state: { isTranscribing: true } }, '小明', '转写中'],
  [
    'where the transcript will be, before all else',
    { state: { recordingStatus, transcriptionStopped: true } },
    '查看转写文件',
    '录制中',
  ],
])('shows %s', (_, scene, shown, absent) => {
  const text = read(scene)
  expect(text).toContain(shown)
  if (absent) expect(text).not.toContain(absent)
})
