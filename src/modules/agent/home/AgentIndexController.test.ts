import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { when } from '@tests/when'
import { afterEach, expect, it, vi } from 'vitest'
import { LoginSession } from '@/core/session/LoginSession'
import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { AgentIndexController } from './AgentIndexController'

const home = () => find(AgentIndexController)
const sessionsOf = (person: string) => server.world.agent.sessionsOf(person).map(({ id }) => id)

afterEach(() => vi.restoreAllMocks())

it('shows a guest the skills, and each user their own quota and conversations', async () => {
  await openPage(AgentIndexController, '/agent/index')
  await when(() => home().skills.value !== null)
  const { skills, quota, recentSessions } = home()
  expect(skills.value!.length).toBeGreaterThan(0)
  expect([quota.value, recentSessions.value, nav.top!.name]).toEqual([null, null, '/agent/index'])

  for (const person of ['1001', '1002']) {
    await signIn(person)
    await when(() => home().recentSessions.value !== null && home().quota.value !== null)
    expect(home().recentSessions.value).toEqual(sessionsOf(person).map((sessionId) => ({ sessionId })))
    expect(home().quota.value).toEqual(server.world.agent.quotaOf(person))
  }
  await find(LoginSession).signOut()
  expect(home().quota.value).toBeNull()
})

it('goes on with the latest conversation, also before the list of them is here', async () => {
  await signIn()
  const to = vi.spyOn(nav, 'to').mockResolvedValue(undefined)
  const release = server.switches.hold('/api/app/agent/sessions')
  const chat = home().startChat()
  release()
  await chat
  await when(() => home().skills.value !== null)
  const [skill] = home().skills.value!
  await home().startChat(skill)
  const [sessionId] = sessionsOf('1001')
  expect(to.mock.calls).toEqual([
    ['/agent/chat', { sessionId }],
    ['/agent/chat', { sessionId, skillName: 'writing', skillDisplayName: '写作助手' }],
  ])
})

it('knows the conversation that has just begun', async () => {
  await signIn('1002')
  await when(() => home().recentSessions.value !== null)
  const to = vi.spyOn(nav, 'to').mockImplementation(async () => void server.world.agent.newSession('1002'))
  await home().startChat()
  await home().startChat()
  expect(to.mock.calls.map(([, args]) => args)).toEqual([
    { sessionId: undefined },
    { sessionId: sessionsOf('1002').at(-1) },
  ])
})

it('goes on with the first conversation although it began on another phone, after the tab was drawn', async () => {
  await signIn('1002')
  await when(() => home().recentSessions.value?.length === 0)
  const to = vi.spyOn(nav, 'to').mockResolvedValue(undefined)
  const { id: sessionId } = server.world.agent.newSession('1002')
  await home().startChat()
  expect(to).toHaveBeenCalledWith('/agent/chat', { sessionId })
})

it('shows the old quota again when a new one does not come', async () => {
  await signIn()
  await when(() => home().quota.value !== null && !home().isLoadingQuota)
  const before = home().quota.value
  server.switches.fail('/api/app/agent/quota')
  await home().loadQuota()
  expect([home().quota.value, home().isLoadingQuota]).toEqual([before, false])
})
