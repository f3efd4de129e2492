import { FakeVideo } from '@tests/FakeVideo'
import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { beforeEach, expect, it, vi } from 'vitest'
import { Apis } from '@/api/Apis'
import { clipboard } from '@/platform/clipboard'
import { nav } from '@/platform/navigation'
import { SoundPlayer } from '@/platform/player'
import { MeetingRecordDetailController } from './MeetingRecordDetailController'

beforeEach(async () => {
  FakeVideo.made = []
  vi.stubGlobal('document', { createElement: () => new FakeVideo(), querySelectorAll: () => [] })
  await signIn('1002')
  return () => vi.unstubAllGlobals()
})

const listed = async (name: string) =>
  (await Apis.meetingRecordList({ userId: '1002' })).find(({ meetingName }) => meetingName === name)!

async function open(name: string) {
  const detail = await openPage(MeetingRecordDetailController, '/meeting/record/detail', await listed(name))
  await vi.waitUntil(() => detail.summary.value && detail.transcript.value)
  return detail
}

it('marks the sentence that is being said, and plays one that is tapped', async () => {
  const { meetingId } = await listed('周末爬山准备会')
  const detail = await openPage(MeetingRecordDetailController, '/meeting/playback', meetingId)
  await vi.waitUntil(() => detail.sentences.length)
  expect(detail.record).toMatchObject({
    meetingName: '周末爬山准备会',
    creatorId: '1001',
    status: 'completed',
  })
  expect([detail.currentIndex, detail.attendeeCount]).toEqual([-1, 2])

  detail.seekToSegment(4)
  const video = FakeVideo.playing!
  expect([video.currentTime, detail.sentences[detail.currentIndex]!.text]).toEqual([
    21.138,
    '要不要带雨衣？天气预报说下午可能下雨。',
  ])
  video.to(12)
  expect(detail.currentIndex).toBe(2)
  // Before the first sentence the marked one doesn't change.
  video.to(0.5)
  expect(detail.currentIndex).toBe(2)

  // A phone call pauses all sound in the same way.
  SoundPlayer.pauseAll()
  expect(FakeVideo.playing).toBeUndefined()
  nav.back()
  expect(FakeVideo.loaded).toEqual([])
})

it.each([
  ['周末爬山准备会', true, null, 8],
  ['新书共读', true, '回放正在合成中，请稍后查看', 0],
  ['装修方案讨论', true, '回放合成失败', 0],
  ['生日会筹备', true, '回放文件不存在', 0],
  ['搬家清单', false, null, 2],
  ['每日例会（第1次）', true, null, 0],
])('%s: film %s, %s, %i sentences', async (name, hasFilm, videoError, sentences) => {
  const detail = await open(name)
  if (hasFilm) await vi.waitUntil(() => detail.recording.value)
  expect([detail.hasFilm, detail.videoError, detail.sentences.length]).toEqual([
    hasFilm,
    videoError,
    sentences,
  ])
})

it('counts also who was there and said nothing', async () => {
  server.switches.change('/api/app/meeting/summary', (summary) => ({
    ...Object(summary),
    participants: ['小明', '小红', '小刚'],
  }))
  expect((await open('周末爬山准备会')).attendeeCount).toBe(3)
})

it('says why a film doesn’t come, and leaves the rest alone', async () => {
  server.switches.fail('/api/app/meeting/record/detail')
  const detail = await open('周末爬山准备会')
  await vi.waitUntil(() => detail.videoError)
  expect([detail.videoError, detail.sentences.length]).toEqual(['加载失败: 服务器开小差了，请稍后重试', 8])
})

it('copies a summary, and nothing where there is none', async () => {
  const write = vi.spyOn(clipboard, 'write').mockResolvedValue()
  await (await open('搬家清单')).copySummary()
  expect(write).not.toHaveBeenCalled()
  nav.back()
  await (await open('周末爬山准备会')).copySummary()
  expect(write).toHaveBeenCalledWith(expect.stringContaining('【决议】\n• 周六早上七点出发'))
})
