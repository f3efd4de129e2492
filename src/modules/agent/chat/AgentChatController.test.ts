import { openPage, topPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { when } from '@tests/when'
import { reaction } from 'mobx'
import { beforeEach, expect, it, vi } from 'vitest'
import { Apis } from '@/api/Apis'
import type { AgentSseEvent } from '@/api/records/agent/AgentSseEvent'
import * as snackbar from '@/design/overlay/showSnackbar'
import { nav } from '@/platform/navigation'
import type { Turn } from '../../../../server/world/agent/Turn'
import type { StreamEvent } from '../../../../server/world/StreamEvent'
import { AgentChatController } from './AgentChatController'
import { ChatBubble } from './ChatBubble'
import { PlanBubble } from './plan/PlanBubble'

// Retries follow at once, so that the tests needn't wait for them.
vi.mock('@/platform/time/pause', () => ({ pause: () => Promise.resolve() }))

beforeEach(async () => {
  nav.restore([])
  await signIn()
  server.world.agent.pace = 0.001
  vi.spyOn(console, 'warn').mockImplementation(() => {})
})

const open = (args?: object) => openPage(AgentChatController, '/agent/chat', args)

async function ask(chat: AgentChatController, text: string) {
  chat.text = text
  chat.send()
  await when(() => !chat.isStreaming)
}

const last = (chat: AgentChatController) => chat.messages.at(-1) as ChatBubble
const textsOf = (chat: AgentChatController) =>
  chat.messages.map((message) => (message instanceof ChatBubble ? message.content : '计划'))
const plansOf = (chat: AgentChatController) =>
  chat.messages.filter((message) => message instanceof PlanBubble)

it('sends what was written, and shows the answer with its thoughts and tools', async () => {
  const chat = await open()
  chat.text = ' \n'
  chat.send()
  expect([chat.messages.length, chat.text]).toEqual([0, ' \n'])
  await ask(chat, ' 天气 ')
  const [question, answer] = chat.messages as ChatBubble[]
  expect(question).toMatchObject({ speaker: 'user', content: '天气' })
  expect(answer!.content).toContain('**多云**')
  expect(answer!.thinking).toContain('实时数据')
  expect(answer!.toolCalls.map(({ name, isError }) => [name, isError])).toEqual([
    ['weather_station', true],
    ['web_search', false],
  ])
})

it('stops at once, and the next question goes out and gets its own answer', async () => {
  const chat = await open()
  server.world.agent.pace = 1
  chat.text = '长文'
  chat.send()
  await when(() => Boolean(last(chat).content))
  const stopped = last(chat)
  chat.stop()
  expect([chat.isStreaming, stopped.isStreaming]).toEqual([false, false])
  const said = stopped.content
  server.world.agent.pace = 0.001
  await ask(chat, '诗')
  expect(textsOf(chat)).toEqual(['长文', said, '诗', expect.stringContaining('云过春山')])
  const ends = ({ messages }: AgentChatController) => messages.map((message) => (message as ChatBubble).end)
  expect(ends(chat)).toEqual(['whole', 'stopped', 'whole', 'whole'])
  const again = await open({ sessionId: chat.sessionId })
  await when(() => again.messages.length > 0)
  expect(ends(again)).toEqual(ends(chat))
})

it('gives a question back that the server does not take, unless the next one is being written', async () => {
  const chat = await open()
  await ask(chat, '诗')
  const tell = vi.spyOn(snackbar, 'showSnackbar')
  const long = '长'.repeat(20_001)
  await ask(chat, long)
  expect([textsOf(chat).length, chat.text]).toEqual([2, long])
  expect(tell).toHaveBeenCalledExactlyOnceWith('提示', '内容太长，最多 20000 字')
  await ask(chat, '诗')
  expect(textsOf(chat)).toHaveLength(4)

  const asking = ask(chat, long)
  chat.text = '下一个问题'
  await asking
  expect(chat.text).toBe('下一个问题')
})

it('goes on where it was after a broken connection, and says so meanwhile', async () => {
  const chat = await open()
  await ask(chat, '断线')
  expect(last(chat).content).toBe('我正说到一半，线路断了一下，又接上了，一个字也没有重复。')

  const notices: string[] = []
  chat.text = '没信号'
  chat.send()
  reaction(
    () => last(chat).notice,
    (notice) => notices.push(notice),
  )
  await when(() => chat.turn!.state === 'lost')
  expect(notices.filter(Boolean)).toEqual([
    '连接中断，正在重连(1/3)...',
    '连接中断，正在重连(2/3)...',
    '连接中断，正在重连(3/3)...',
    '连接中断',
  ])
  chat.turn!.resume()
  await when(() => !chat.isStreaming)
  expect(last(chat).content).toContain('终于连上了')
})

it('asks once more from the start if nobody knows which conversation broke off', async () => {
  server.switches.fail('/api/app/agent/session/create')
  const chat = await open()
  await ask(chat, '断线')
  const said = last(chat).content
  expect([said, chat.turn!.state]).toEqual(['我正说到一半，', 'lost'])
  chat.turn!.resume()
  await when(() => !chat.isStreaming)
  expect([last(chat).content, chat.turn!.state]).toEqual([said, 'lost'])
})

it('sends a question only after the earlier messages have come, which would contain it too', async () => {
  const sessionId = server.world.agent.sessionsOf('1001')[0]!.id
  server.switches.fail('/api/app/agent/messages', { times: 1 })
  const chat = await open({ sessionId })
  await when(() => chat.history.hasFailed)
  await ask(chat, '诗')
  expect(textsOf(chat).slice(-3)).toEqual([
    '没有查到天气，早点出门总没错。',
    '诗',
    expect.stringContaining('云过春山'),
  ])
  expect(textsOf(chat).filter((text) => text === '诗')).toHaveLength(1)
})

it('carries out the newest plan, and tells the truth about its end', async () => {
  const chat = await open()
  await ask(chat, '计划')
  await ask(chat, '失败')
  const [former, plan] = plansOf(chat)
  expect(textsOf(chat)).toEqual(['计划', '计划', '失败', '计划'])
  const run = async () => {
    chat.approvePlan()
    expect([former!.isExecuting, plan!.isExecuting]).toEqual([false, true])
    const [, second] = plan!.steps
    await when(() => second!.status === 'pending')
    await when(() => !chat.isStreaming)
    return plan!.steps.map(({ status }) => status)
  }
  expect(await run()).toEqual(['completed', 'failed', 'pending'])
  expect(await run()).toEqual(['completed', 'failed', 'pending'])
  expect(last(chat).content).toBe('错误: “提交预订”没有成功')
  expect([former!.steps[0]!.status, plan!.isExecuting]).toEqual(['pending', false])
  await chat.rejectPlan()
  expect(plansOf(chat)).toEqual([])
  expect(last(chat).content).toBe('已拒绝该计划，请重新描述需求。')
  await ask(chat, '计划')
  chat.approvePlan()
  await when(() => !chat.isStreaming)
  const steps = () => plansOf(chat)[0]!.steps.map(({ status }) => status)
  expect(steps()).toEqual(['completed', 'completed', 'completed'])

  // Other questions don't end the plan. If the server refuses to carry it out again, its steps stay done.
  await ask(chat, '诗')
  chat.approvePlan()
  await when(() => !chat.isStreaming)
  expect(last(chat).content).toContain('帐篷')
  server.world.agent.sessions.get('1001', chat.sessionId).plan = undefined
  chat.approvePlan()
  await when(() => !chat.isStreaming)
  expect(steps()).toEqual(['completed', 'completed', 'completed'])
})

it('asks for a permission once, and again only if the answer did not arrive', async () => {
  const chat = await open()
  chat.text = '清理'
  chat.send()
  const { permissions } = chat
  await when(() => permissions.current?.toolName === 'delete_files')
  server.switches.cut('/api/app/agent/permission', { times: 1 })
  await permissions.answer('approve')
  expect(permissions.current?.toolName).toBe('delete_files')
  const question = permissions.current!
  const answered = Promise.all([permissions.answer('approve'), permissions.answer('approve')])
  // A new connection brings it once more.
  permissions.ask(question as AgentSseEvent)
  await answered
  await when(() => permissions.current?.toolName === 'empty_trash')
  await permissions.answer('deny')
  expect(permissions.current).toBeUndefined()
  await when(() => !chat.isStreaming)
  expect(last(chat).content).toBe('已执行 `delete_files`。\n\n好的，不执行 `empty_trash`。\n\n')
})

it('takes no question back that is over when its answer fails', async () => {
  const chat = await open()
  chat.text = '清理'
  chat.send()
  const { permissions } = chat
  await when(() => permissions.current !== undefined)
  server.switches.cut('/api/app/agent/permission', { times: 1 })
  const answered = permissions.answer('approve')
  chat.stop()
  await answered
  expect(permissions.current).toBeUndefined()
})

it('opens its questions again until the answers have arrived, but over no other page', async () => {
  const chat = await open()
  chat.text = '旅行'
  chat.send()
  const answer = server.switches.hold('/api/app/agent/reply')
  server.switches.fail('/api/app/agent/reply', { times: 1 })
  await when(() => nav.top!.kind === 'sheet')
  const reply = vi.spyOn(Apis, 'agentReply')
  nav.back(true)
  void nav.to('/agent/memory')
  answer()
  await vi.waitUntil(() => reply.mock.settledResults[0]?.type === 'rejected')
  expect(nav.top!.name).toBe('/agent/memory')
  nav.back()
  await when(() => nav.top!.kind === 'sheet')
  nav.back(true)
  await when(() => !chat.isStreaming)
})

it.each(['清理', '旅行'])(
  'closes the question to which %s led when another phone ends the answer',
  async (text) => {
    const chat = await open()
    const isAsked = () => Boolean(chat.permissions.current) || nav.top!.kind === 'sheet'
    chat.text = text
    chat.send()
    await when(isAsked)
    server.world.agent.cancel('1001', chat.sessionId)
    await when(() => !chat.isStreaming)
    expect(isAsked()).toBe(false)
  },
)

it('comes back to what was said, page by page, and goes on with the running answer', async () => {
  const { agent } = server.world
  const sessionId = agent.sessionsOf('1001')[0]!.id
  const chat = await open({ sessionId })
  await when(() => chat.messages.length > 0)
  await ask(chat, '诗')
  while (await chat.history.loadOlder());
  expect(new Set(textsOf(chat).filter((text) => text.endsWith('？'))).size).toBe(15)
  expect(chat.messages).toHaveLength(32)

  agent.pace = 0.1
  chat.text = '攻略'
  chat.send()
  await when(() => last(chat).content.length > 20)
  // The page closes without cancelling the answer, as in a reload.
  vi.spyOn(agent, 'cancel').mockImplementation(() => {})
  nav.restore(nav.stack.map((entry) => entry.saved!))
  const again = await topPage(AgentChatController)
  await when(() => again.turn?.state === 'running')
  const { message } = agent.sessions.get('1001', sessionId).turn!
  await when(() => !again.isStreaming)
  expect(last(again).content).toBe(message.content)
  expect(last(again).thinking).toBe(message.contentBlocks[0]!.thinking)
  expect(textsOf(again).slice(-3, -1)).toEqual([expect.stringContaining('云过春山'), '攻略'])
})

it('asks for nothing more when the page closes while older messages are on their way', async () => {
  const chat = await open({ sessionId: server.world.agent.sessionsOf('1001')[0]!.id })
  await when(() => chat.messages.length > 0)
  server.switches.hold('/api/app/agent/messages')
  // The list asks again whenever a load has ended, for as long as it is on the screen.
  const asked = vi.spyOn(Apis, 'agentMessages')
  const list = reaction(
    () => chat.history.isLoading,
    (isLoading) => isLoading || asked.mock.calls.length > 5 || void chat.history.loadOlder(),
  )
  const loading = chat.history.loadOlder()
  nav.back()
  expect(await loading).toBe(false)
  expect(asked).toHaveBeenCalledTimes(1)
  list()
})

it.each([
  ['uses a tool', '天气', /^气象台没有回应/],
  ['carries out a plan and has said nothing yet', '计划', /^周六晴/],
])('is seen at work after a reload while it %s', async (_, question, answer) => {
  const { agent } = server.world
  const chat = await open()
  if (question === '计划') await ask(chat, question)
  const before = textsOf(chat).length
  agent.pace = 0.2
  if (question === '计划') chat.approvePlan()
  else chat.text = question
  chat.send()
  await when(() => last(chat).toolCalls.length > 0 || chat.turn!.step.id === 1)
  // The page closes without cancelling the answer, as in a reload.
  vi.spyOn(agent, 'cancel').mockImplementation(() => {})
  nav.restore(nav.stack.map((entry) => entry.saved!))
  const again = await topPage(AgentChatController)
  await when(() => again.messages.length > before)
  expect(again.isStreaming).toBe(true)
  const earlier = textsOf(again).slice(0, -1)
  await when(() => !again.isStreaming)
  expect(textsOf(again)).toEqual([...earlier, expect.stringMatching(answer)])
})

it.each<[string, StreamEvent[], Partial<ChatBubble>]>([
  ['nothing', [], { content: '（无响应）' }],
  ['an error', [{ type: 'text_delta', delta: '好' }, { type: 'error' }], { content: '错误: 未知错误' }],
  ['its own end', [{ type: 'cancelled' }], { content: '（已取消）' }],
  ['a tool alone', [{ type: 'tool_use', toolUseId: '1' }], { content: '' }],
  [
    'an unknown event',
    [{ type: 'news' }, { type: 'text_delta', delta: 'Hel' }, { type: 'text_delta' }],
    { content: 'Hel' },
  ],
])('ends an answer of %s', async (_, events, expected) => {
  const chat = await open()
  const { agent } = server.world
  const chatWith = agent.chat.bind(agent)
  vi.spyOn(agent, 'chat').mockImplementation((userId, sessionId) => {
    const turn: Turn = chatWith(userId, sessionId, '旅行')
    turn.tell = () => {}
    Object.assign(turn, { events, isOver: true })
    return turn
  })
  await ask(chat, '你好')
  expect(last(chat)).toMatchObject({ ...expected, isStreaming: false })
})
