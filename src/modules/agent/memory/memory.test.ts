import { openPage, topPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { when } from '@tests/when'
import { beforeEach, expect, it } from 'vitest'
import { feedback } from '@/design/overlay/feedback'
import { nav } from '@/platform/navigation'
import { AgentMemoryController } from './AgentMemoryController'
import { AgentMemoryEditController } from './AgentMemoryEditController'

const stored = () => server.world.agent.memory.of('1001')

async function openList() {
  const list = await openPage(AgentMemoryController, '/agent/memory')
  await when(() => list.memories.value !== null)
  return list
}

beforeEach(() => signIn())

it('switches a text off once the server has done so, and only then', async () => {
  const list = await openList()
  const first = () => list.memories.value![0]!
  server.switches.fail('/api/app/agent/memory/update', { times: 1 })
  await expect(list.toggleEnabled(first())).rejects.toThrow()
  expect([first().enabled, stored()[0]!.enabled]).toEqual([1, 1])

  const release = server.switches.hold('/api/app/agent/memory/update')
  const both = Promise.all([list.toggleEnabled(first()), list.toggleEnabled(first())])
  expect(first().enabled).toBe(1)
  release()
  await both
  expect([first().enabled, stored()[0]!.enabled]).toEqual([0, 0])
})

it('keeps a text that could not be deleted, and says so', async () => {
  const list = await openList()
  const [first, second] = list.memories.value!
  server.switches.fail('/api/app/agent/memory/delete', { times: 1 })
  await expect(list.deleteMemory(first!)).rejects.toThrow()
  expect(list.memories.value).toEqual([first, second])
  expect(feedback.shown?.text).toMatch(/^删除失败：/)
  await list.deleteMemory(first!)
  expect(list.memories.value).toEqual([second])
  expect(stored()).toHaveLength(1)
})

it('saves a text once, though the first answer was lost', async () => {
  const list = await openList()
  list.openEdit()
  const editor = await topPage(AgentMemoryEditController)
  Object.assign(editor.memory, { title: '家人', content: '女儿小满' })
  server.switches.lose('/api/app/agent/memory/add', { times: 1 })
  await expect(editor.save()).rejects.toThrow()
  await editor.save()
  expect([nav.top!.name, stored().length]).toEqual(['/agent/memory', 3])
})

it('saves what is written without the blanks around it, and the list has it', async () => {
  const list = await openList()
  list.openEdit()
  const editor = await topPage(AgentMemoryEditController)
  editor.memory.title = '  '
  await editor.save()
  Object.assign(editor.memory, { title: ' 家人 ', content: '女儿小满\n', scope: 'project' })
  server.switches.fail('/api/app/agent/memory/add', { times: 1 })
  await expect(editor.save()).rejects.toThrow()
  expect([nav.top!.name, editor.memory.title, stored().length]).toEqual(['/agent/memory/edit', ' 家人 ', 2])

  await editor.save()
  await when(() => list.memories.value!.length === 3)
  const added = { title: '家人', content: '女儿小满', scope: 'project', enabled: 1, sortWeight: 0 }
  expect(list.memories.value![0]).toMatchObject(added)

  await list.toggleEnabled(list.memories.value![0]!)
  list.openEdit(list.memories.value![0])
  const second = await topPage(AgentMemoryEditController)
  second.memory.content = '女儿小满，六岁'
  await second.save()
  await when(() => list.memories.value![0]!.content === '女儿小满，六岁')
  expect(stored()[0]).toMatchObject({ ...added, content: '女儿小满，六岁', enabled: 0 })
})
