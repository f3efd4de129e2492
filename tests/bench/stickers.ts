import { randomUUID } from 'node:crypto'
import { enterChat } from '@tests/chatWalk'
import { ContentType } from '@/platform/im_engine/codes'
import { ImSwitches } from '../../server/im/ImSwitches'
import { type Bench, frameTime, type Measure } from './Bench'

const STICKERS = ['hello', 'got', 'laugh', 'go', 'night']

/** Scrolls up through the last hundred messages. */
async function scrolling(openPage: Bench['openPage'], chat: string): Promise<number> {
  const page = await openPage('小明')
  await page.goto('/')
  await enterChat(page, chat)
  await page.getByRole('log').waitFor()
  return frameTime(page)
}

const stickers: Measure = async ({ server, openPage }) => {
  const { im } = server.world
  const [plain, full] = ['文字', '表情'].map((groupName) => {
    const [groupID] = new ImSwitches(server).fill('1001', { conversations: 1, messages: 100 }) as [string]
    im.groups.edit('1001', { groupID, groupName })
    return groupID
  }) as [string, string]
  for (let at = 0; at < 100; at++) {
    const data = `/media/sticker/${STICKERS[at % STICKERS.length]}.svg`
    const face = { contentType: ContentType.face, faceElem: { index: -1, data } }
    const text = { contentType: ContentType.text, textElem: { content: `第 ${at} 条` } }
    im.messages.send('1001', { groupID: full, message: { clientMsgID: randomUUID(), ...face } })
    im.messages.send('1001', { groupID: plain, message: { clientMsgID: randomUUID(), ...text } })
  }
  return [
    {
      what: 'Scrolling a chat of 100 moving stickers: slower frames, against one of texts',
      unit: 'ms',
      value: await scrolling(openPage, '表情'),
      simplest: await scrolling(openPage, '文字'),
    },
  ]
}

export default stickers
