/*
 * Runs `AgentAttachments` through picking, uploading, removing and taking, with the album replaced
 * by a stub and upload failures switched on at the test server.
 */
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/design/overlay/feedback'
import * as snackbar from '@/design/overlay/showSnackbar'
import { AgentAttachments } from './AgentAttachments'

/**
 * Hoisted because `vi.mock` moves above the imports, and its factory needs this object. The stub
 * returns the same object each time, so `pick` replaces `files` inside it.
 */
const picked = vi.hoisted(() => ({ files: [] as File[] }))
vi.mock('@/design/media/picker/chooseFromAlbum', () => ({ chooseFromAlbum: async () => picked }))

beforeEach(async () => {
  await signIn()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  vi.spyOn(feedback, 'toast')
})

/**
 * Each file has its name as its content, so different names also mean different contents.
 */
const pick = (...names: string[]) => {
  picked.files = names.map((name) => new File([name], name))
}

it('uploads what was chosen under its owner and its content, and says only when nothing arrived', async () => {
  const tell = vi.spyOn(snackbar, 'showSnackbar')
  const attachments = new AgentAttachments(new AbortController().signal)
  pick('a.jpg', 'b.png', 'c.jpg')
  // One of the three uploads fails, so two arrive, and the next pick makes three. Which one fails
  // isn't fixed, so the first key may end in jpg or png.
  server.switches.fail('/storage', { times: 1 })
  await attachments.pickFromAlbum()
  pick('大门.v2.jpeg')
  await attachments.pickFromAlbum()
  expect(attachments.pending).toHaveLength(3)
  expect(tell).not.toHaveBeenCalled()
  const keys = attachments.pending.map(({ url }) => new URL(url).pathname)
  expect(keys.at(-1)).toMatch(/1001\/agent\/images\/[0-9a-f]{32}\.jpeg$/)
  expect(keys[0]).toMatch(/1001\/agent\/images\/[0-9a-f]{32}\.(jpg|png)$/)

  server.switches.fail('/api/app/base/comm/uploadSts')
  await attachments.pickFromAlbum()
  expect(tell).toHaveBeenCalledExactlyOnceWith('提示', '图片上传失败')
  // Index 3 is past the end of three entries and removes nothing; index 0 leaves two. `take` then
  // hands over both and empties the list before its length is read.
  attachments.remove(3)
  attachments.remove(0)
  expect([attachments.take().length, attachments.pending.length, attachments.isUploading]).toEqual([
    2,
    0,
    false,
  ])
})
