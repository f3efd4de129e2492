import { expect, it } from 'vitest'
import { AgentMessage } from './AgentMessage'
import { agentPageOf } from './AgentPage'
import { AgentSession } from './AgentSession'
import { readAgentEvent } from './AgentSseEvent'

it.each([
  ['{"delta":"Hel"}', { type: 'text_delta', delta: 'Hel' }],
  ['{"type":"","delta":"lo"}', { type: 'text_delta', delta: 'lo' }],
  ['{"type":null}', { type: 'unknown', delta: null }],
  ['{"type":"step_end","stepId":3.9}', { type: 'step_end', stepId: 3 }],
  // What isn't an event is a text.
  ['plain', { type: 'text_delta', delta: 'plain' }],
  ['[1]', { type: 'text_delta', delta: '[1]' }],
  ['2008', { type: 'text_delta', delta: '2008' }],
  ['{"delta":5}', { type: 'text_delta', delta: '{"delta":5}' }],
  ['{"type":"plan_ready","planContent":"{}"}', { type: 'plan_ready', planContent: null }],
  ['{"type":"plan_ready","planContent":{"steps":[1]}}', { type: 'plan_ready', planContent: null }],
  [
    '{"type":"ask_user","questions":"[{\\"question\\":\\"去哪？\\"},5]"}',
    { questions: [{ question: '去哪？', header: '', multiSelect: false, options: [] }] },
  ],
  ['{"type":"ask_user","questions":"[{"}', { type: 'ask_user', questions: null }],
])('reads the event %s', (data, event) =>
  expect(readAgentEvent({ name: 'text_delta', data })).toMatchObject(event),
)

it('reads a message whose parts come as a list or as its text', () => {
  const contentBlocks = [{ type: 'text', text: '好' }]
  const read = AgentMessage.parse({ role: 'assistant', contentBlocks })
  expect(read).toMatchObject({ type: 'assistant', contentBlocks })
  expect(AgentMessage.parse({ role: 'assistant', contentBlocks: JSON.stringify(contentBlocks) })).toEqual(
    read,
  )
  expect(AgentMessage.parse({ contentBlocks: '[{' })).toMatchObject({ type: 'user', contentBlocks: [] })
})

it.each([
  [{ records: [{ sessionId: 'a' }], total: 8 }, ['a'], 8],
  [{ list: [{ sessionId: 'a' }], rows: [{ sessionId: 'b' }] }, ['a'], 1],
  [null, [], 0],
])('finds the entries of the page %j', (data, ids, total) =>
  expect(agentPageOf(AgentSession).parse(data)).toEqual({
    items: ids.map((sessionId) => ({ sessionId })),
    total,
  }),
)
