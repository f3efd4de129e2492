import 'fake-indexeddb/auto'
import { expect, it, vi } from 'vitest'
import { storedFiles } from '@/platform/files'
import { MeetingLog } from './MeetingLog'

vi.stubGlobal('navigator', { userAgent: 'test' })

it.each([
  ['https://media/whip/?stream=1_2&secret=ab12&eip=h', 'https://media/whip/?stream=1_2&secret=***&eip=h'],
  ['message:no login\nAuthorization:Bearer ab12', 'message:no login\nAuthorization:Bearer ***'],
  ['{"kSrsSecret":"ab12","password": "0123"}', '{"kSrsSecret":"***","password": "***"}'],
  [String.raw`{"error":"{\"token\":\"ab12\"}"}`, String.raw`{"error":"{\"token\":\"***\"}"}`],
  ['https://films/1.mp4?Expires=9&Signature=x%2B1', 'https://films/1.mp4?Expires=9&Signature=***'],
])('writes no secret: %s', (given, written) => {
  const console = vi.spyOn(globalThis.console, 'debug').mockImplementation(() => {})
  MeetingLog.from('SRS')('Failed', new Error(given))
  const [line] = console.mock.calls[0]!
  expect(line).toContain(`[SRS] Failed: ${written}\n`)
  expect(line).not.toMatch(/ab12|0123|x%2B1/)
  console.mockRestore()
})

it('writes one file from the first meeting on, beside the last two of earlier starts', async () => {
  for (const day of [1, 2, 3, 4])
    await storedFiles.write(`meeting_logs/meeting_2026010${day}_080000.log`, new Blob(['old']))
  MeetingLog.log('too early')
  expect(await MeetingLog.getLogFile()).toBeNull()

  await MeetingLog.init()
  MeetingLog.log('[SRS] joinRoom')
  await MeetingLog.init()
  MeetingLog.log('[SRS] Join room error')
  const file = (await MeetingLog.getLogFile())!
  const lines = (await file.text()).split('\n')
  expect(file.name).toMatch(/^meeting_\d{8}_\d{6}\.log$/)
  expect(lines[1]).toBe('Meeting Log Session')
  expect(lines.slice(5).map((line) => line.replace(/^[\d-]+T[\d:.]+/, 'NOW'))).toEqual([
    'NOW [INFO] [SRS] joinRoom',
    'NOW [INFO] [SRS] Join room error',
    '',
  ])
  expect((await storedFiles.list('meeting_logs')).sort()).toEqual([
    'meeting_logs/meeting_20260103_080000.log',
    'meeting_logs/meeting_20260104_080000.log',
    `meeting_logs/${file.name}`,
  ])
})
