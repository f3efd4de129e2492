import { server } from '@tests/server'
import { expect, it, vi } from 'vitest'
import * as z from 'zod/mini'
import { feedback } from '@/design/overlay/feedback'
import { messageSchema } from '@/platform/im_engine/records'
import { nav } from '@/platform/navigation'
import { shareMessageToWeChat } from './shareMessageToWeChat'

const message = (contentType: number, elements = {}) => z.parse(messageSchema, { contentType, ...elements })

it.each([
  [message(101, { textElem: { content: '' } }), '消息内容为空'],
  [message(102, { pictureElem: {} }), '图片地址为空'],
  [message(102, { pictureElem: { sourcePicture: { url: '/gone.png' } } }), '图片下载失败'],
  [message(104, { videoElem: {} }), '视频地址为空'],
  [message(105, { fileElem: {} }), '文件地址为空'],
  [message(103), '该消息类型暂不支持分享微信'],
])('says why a message of type $contentType can’t be shared', async (given, text) => {
  await shareMessageToWeChat(given)
  expect(feedback.shown?.text).toBe(text)
})

it('opens WeChat where the phone has it', async () => {
  const text = message(101, { textElem: { content: '你好' } })
  const shared = shareMessageToWeChat(text)
  await vi.waitFor(() => expect(nav.top?.kind).toBe('screen'))
  nav.back()
  await shared

  server.world.installedApps.delete('wechat')
  await shareMessageToWeChat(text)
  expect([nav.top, feedback.shown?.text]).toEqual([undefined, '请安装微信'])
})
