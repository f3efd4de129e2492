import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { signInPhone } from '@tests/signInPhone'
import { when } from '@tests/when'
import { expect, it } from 'vitest'
import { ServerParameters } from '@/core/parameters/ServerParameters'
import { feedback } from '@/design/overlay/feedback'
import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { enterSpeakGroup } from './enterSpeakGroup'
import { SpeakController } from './SpeakController'
import { SpokenMessages } from './SpokenMessages'

const [mei, hiking] = ['1004', '1680000001']

/** Lets the operator advertise this group. */
function advertise(groupID: string) {
  const parameters = find(ServerParameters)
  parameters.speakConfig = { ...parameters.speakConfig, groupID }
}

it('lets everybody into an open group, and its chat opens over the home tab', async () => {
  await signInPhone(mei)
  await find(ServerParameters).loadSpeakConfig()
  void enterSpeakGroup()
  await when(() => nav.top?.name === '/chat')
  expect(nav.stack.map(({ name }) => name)).toEqual(['/', '/chat'])
  expect(server.world.im.groups.joinedBy(mei)).toHaveLength(1)
})

it.each<[string, string, () => unknown]>([
  ['群聊配置异常', ' ', () => {}],
  ['已发送入群申请，请通过后进入', hiking, () => {}],
  [
    '您已被言叙叙拉黑，无法加入!',
    hiking,
    () => server.world.im.groups.block('1001', { groupID: hiking, userIDList: [mei] }),
  ],
  ['加入群聊失败', '1', () => server.switches.fail('/api/app/im/group/inBlack')],
])('says %s', async (text, groupID, prepare) => {
  await signInPhone(mei)
  advertise(groupID)
  prepare()
  await enterSpeakGroup()
  expect(feedback.shown?.text).toBe(text)
  expect(nav.top?.name).toBe('/')
})

it('takes short messages, and only so many a day', async () => {
  await signIn()
  const parameters = find(ServerParameters)
  parameters.speakConfig = {
    ...parameters.speakConfig,
    userChatNum: 2,
    limitWordCount: 5,
    lastSendDate: '',
  }
  const speak = await openPage(SpeakController, '/speak')
  speak.write('你好你好😂')
  expect(speak.text).toBe('你好你好')
  const answers: (string | undefined)[] = []
  for (let at = 0; at < 3; at++) {
    await speak.sendMessage()
    answers.push(feedback.shown?.text)
  }
  expect(answers).toEqual(['操作失败，请重试', '操作失败，请重试', '已达今日最大说说数量'])
  expect(speak.text).toBe('你好你好')
})

it('empties the field once a message is on its way, and knows whose the others are', async () => {
  await signIn()
  await find(ServerParameters).loadSpeakConfig()
  const speak = await openPage(SpeakController, '/speak')
  const spoken = find(SpokenMessages)
  spoken.publish = async (msg) => {
    const message = { msg, avatarUrl: '', timestamp: Date.now() }
    spoken.all = [
      { ...message, userId: '1002' },
      { ...message, userId: '1001' },
    ]
  }
  speak.write('大家好')
  await speak.sendMessage()
  expect(speak.text).toBe('')
  expect(speak.messages.map((message) => speak.isOwn(message))).toEqual([false, true])

  speak.write('今天')
  spoken.publish = async () => speak.write('明天')
  await speak.sendMessage()
  expect(speak.text).toBe('明天')
})
