import { randomUUID } from 'node:crypto'
import { imDevice, imSwitches, wakePhones } from '@tests/imDevice'
import { openChat } from '@tests/openChat'
import { server } from '@tests/server'
import { signInPhone } from '@tests/signInPhone'
import { when } from '@tests/when'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Messaging } from '@/core/messaging/Messaging'
import { imEngine } from '@/platform/im_engine'
import type { ConversationInfo, Message } from '@/platform/im_engine/records'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { notifications } from '@/platform/notifications'
import { find } from '@/platform/registry'
import { ConversationController } from './conversations/ConversationController'

const EVENTS = 60
const [ming, hong, gang] = ['1001', '1002', '1003'] as const
const hiking = { groupID: '1680000001' }
const chats = [
  { conversationID: 'si_1001_1002', target: { userID: hong }, writer: hong, asHeard: { userID: ming } },
  { conversationID: 'si_1001_1003', target: { userID: gang }, writer: gang, asHeard: { userID: ming } },
  { conversationID: `gr_${hiking.groupID}`, target: hiking, writer: hong, asHeard: hiking },
]

beforeEach(() => {
  // The application is in the background, where no sound is played.
  lifecycle.isInFront = false
  vi.spyOn(notifications, 'show').mockResolvedValue()
})
afterEach(() => vi.restoreAllMocks())

const rowOf = ({ latestMsg, ...info }: ConversationInfo) => ({ ...info, latest: latestMsg?.clientMsgID })
const byID = (infos: ConversationInfo[]) =>
  Object.fromEntries(infos.map((info) => [info.conversationID, rowOf(info)]))
const wordsOf = ({ seq, contentType, textElem }: Message) =>
  `${seq} ${contentType} ${contentType === 101 ? textElem?.content : ''}`

it.each([1, 2, 3, 4, 5])(
  'shows what is stored, whatever two phones do at the same time (%i)',
  async (seed) => {
    let state = seed * 7919
    const random = (below: number) => {
      state = (state * 48271) % 2147483647
      return state % below
    }
    const phone = await signInPhone(ming)
    const tablet = await imDevice()
    await tablet.enter(ming)
    await when(() => find(ConversationController).isKnown === true)
    const open = [await openChat({ userID: hong }), await openChat(hiking)]
    const { messages } = server.world.im
    const sent: { conversationID: string; clientMsgID: string; writer: string }[] = []

    const events: ((chat: (typeof chats)[number], device: typeof phone) => unknown)[] = [
      ...Array(4).fill(({ conversationID, writer, asHeard }: (typeof chats)[number]) => {
        const message = {
          clientMsgID: randomUUID(),
          contentType: 101,
          textElem: { content: `${random(1000)}` },
        }
        messages.send(writer, { message, ...asHeard })
        sent.push({ conversationID, clientMsgID: message.clientMsgID, writer })
      }),
      async ({ target }, device) =>
        device.sendMessage({ message: await device.createTextMessage('我'), ...target }),
      () => open[random(2)]!.inputController.sendTextMsg(`${random(1000)}`),
      () => open[random(2)]!.messageController.loadOlder(),
      () => sent.length && messages.revoke(sent[0]!.writer, sent.shift()!),
      ({ conversationID }, device) => device.markAsRead(conversationID),
      ({ conversationID }, device) => device.clearConversation(conversationID),
      ({ conversationID }, device) => device.deleteConversation(conversationID),
      ({ conversationID }, device) =>
        device.setConversation({ conversationID, req: { isPinned: random(2) === 0 } }),
      ({ conversationID }) =>
        phone.setConversationDraft({ conversationID, draftText: ['', '明天'][random(2)]! }),
      () => imSwitches.link(ming, false),
      ...Array(3).fill(() => {
        imSwitches.link(ming, true)
        wakePhones()
        lifecycle.isInFront = false
      }),
    ]
    const running: Promise<unknown>[] = []
    for (let no = 0; no < EVENTS; no++) {
      const event = events[random(events.length)]!
      running.push(Promise.resolve(event(chats[random(3)]!, random(2) ? phone : tablet)).catch(() => {}))
      if (random(3) === 0) await new Promise((resolve) => setTimeout(resolve, random(15)))
    }
    imSwitches.link(ming, true)
    wakePhones()
    await Promise.all(running)

    await vi.waitFor(async () => {
      const { conversationList, foldedList } = find(ConversationController)
      const rows = [...conversationList, ...foldedList].map(({ info }) => info)
      const shown = byID(rows.filter(({ conversationID }) => !conversationID.startsWith('__')))
      expect(shown).toEqual(byID(await imEngine.getAllConversations()))
      expect(find(Messaging).unreadMsgCount).toBe(await imEngine.getUnreadCount())
      for (const { messageList, conversationInfo } of open) {
        const page = { conversationID: conversationInfo.conversationID, count: messageList.length || 1 }
        const { messageList: stored } = await imEngine.getHistory(page)
        expect(messageList.all.map(wordsOf)).toEqual(stored.map(wordsOf))
      }
    }, 10_000)
  },
)
