import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { beforeEach, expect, it } from 'vitest'
import { Apis } from '@/api/Apis'
import type { AgentSseEvent } from '@/api/records/agent/AgentSseEvent'

beforeEach(async () => {
  await signIn()
  server.world.agent.pace = 0.001
})

const newSession = async () => (await Apis.agentSessionCreate())!.sessionId
const textOf = (events: AgentSseEvent[]) => events.map(({ delta }) => delta ?? '').join('')

/** Until this event, if one is named. */
async function hear(stream: AsyncGenerator<AgentSseEvent>, until?: string) {
  const events: AgentSseEvent[] = []
  for await (const event of stream) {
    events.push(event)
    if (event.type === until) break
  }
  return events
}

it('answers what it is asked for, and tells what that can be', async () => {
  const sessionId = await newSession()
  expect(textOf(await hear(Apis.agentChat({ sessionId, message: '你好' })))).toContain('**诗**')
  expect(textOf(await hear(Apis.agentChat({ sessionId, message: '写首诗' })))).toContain('云过春山')
  const { items, total } = await Apis.agentMessages(sessionId, { page: 1, size: 3 })
  expect([total, items.map(({ content }) => content)]).toEqual([
    4,
    ['云过春山雨未收，\n一溪花影送行舟。', '写首诗', expect.stringContaining('**诗**')],
  ])
  expect((await Apis.agentSessions({ page: 1, size: 20 })).items[0]).toEqual({ sessionId })
})

it('goes on after a broken connection where the caller was, or where the history ends', async () => {
  const sessionId = await newSession()
  const heard: AgentSseEvent[] = []
  const first = async () => {
    for await (const event of Apis.agentChat({ sessionId, message: '断线' })) heard.push(event)
  }
  await expect(first()).rejects.toMatchObject({ kind: 'unreachable' })
  const lastEventId = heard.at(-1)!.id
  const rest = await hear(Apis.agentReconnect(sessionId, { lastEventId }))
  const whole = '我正说到一半，线路断了一下，又接上了，一个字也没有重复。'
  expect(textOf([...heard, ...rest])).toBe(whole)
  expect((await Apis.agentMessages(sessionId, { page: 1, size: 1 })).items[0]!.content).toBe(whole)
  expect(await hear(Apis.agentReconnect(sessionId))).toEqual([])
})

it('waits for leave and for answers, asks again whoever comes back, and remembers "always"', async () => {
  const sessionId = await newSession()
  const asked = await hear(Apis.agentChat({ sessionId, message: '清理' }), 'permission_request')
  await Apis.agentMessages(sessionId, { page: 1, size: 20 })
  const again = await hear(Apis.agentReconnect(sessionId), 'permission_request')
  expect(again.at(-1)!.requestId).toBe(asked.at(-1)!.requestId)
  await Apis.agentPermissionAlwaysAllow(again.at(-1)!.requestId!)
  await expect(Apis.agentPermissionDeny(again.at(-1)!.requestId!)).rejects.toMatchObject({ kind: 'refused' })
  const next = await hear(Apis.agentReconnect(sessionId), 'permission_request')
  expect(textOf(next)).toContain('已执行 `delete_files`')
  await Apis.agentCancel(sessionId)

  const questions = await hear(Apis.agentChat({ sessionId, message: '旅行' }), 'ask_user')
  await Apis.agentReply(questions.at(-1)!.askRequestId!, { 喜欢做什么: ['美食', '拍照'] })
  expect(textOf(await hear(Apis.agentReconnect(sessionId)))).toContain('**美食、拍照**')
})

it('carries out a plan only with consent', async () => {
  const sessionId = await newSession()
  await expect(hear(Apis.agentPlanApprove({ sessionId }))).rejects.toMatchObject({ kind: 'refused' })
  const ready = await hear(Apis.agentChat({ sessionId, message: '计划' }))
  expect(ready.find(({ type }) => type === 'plan_ready')!.planContent!.steps).toHaveLength(3)
  const done = await hear(Apis.agentPlanApprove({ sessionId }))
  expect(done.filter(({ type }) => type === 'step_end').map(({ stepStatus }) => stepStatus)).toEqual([
    'COMPLETED',
    'COMPLETED',
    'COMPLETED',
  ])
})

it('keeps skills, quota and memory', async () => {
  expect((await Apis.agentSkills()).length).toBeGreaterThan(5)
  expect((await Apis.agentQuota())!.usedTokensThisMonth).toBeGreaterThan(0)
  const file = { title: '宠物', content: '有一只猫', scope: 'user', enabled: 1, sortWeight: 0 }
  await Apis.agentMemoryAdd(file)
  const [added] = await Apis.agentMemoryList()
  expect(added).toMatchObject(file)
  const knows = async () => textOf(await hear(Apis.agentChat({ message: '你记得什么' }))).includes('一只猫')
  expect(await knows()).toBe(true)
  await Apis.agentMemoryUpdate({ ...added!, id: added!.id!, enabled: 0 })
  expect(await knows()).toBe(false)
  await Apis.agentMemoryDelete(added!.id!)
  expect(await Apis.agentMemoryList()).toHaveLength(2)
})
