import type { World } from '../World'
import type { StoredMessage } from './Turn'

/** What the agent can do, in the order of the cards. What to ask for stands on each. */
export const skills = [
  ['writing', '写作助手', '说“诗”或“长文”', 'write'],
  ['search', '联网搜索', '说“天气”', 'search'],
  ['planner', '任务规划', '说“计划”或“失败”', 'data'],
  ['service', '贴心顾问', '说“旅行”', 'customer_service'],
  ['cleaner', '手机管家', '说“清理”', 'code'],
  ['pictures', '看图说话', '说“图片”', 'image'],
  ['guide', '出行攻略', '说“攻略”', 'translate'],
  ['trouble', '意外情况', '说“断线”“没信号”“出错”', ''],
].map(([name, displayName, description, icon]) => ({ name, displayName, description, icon, enabled: 1 }))

const EXCHANGES = 15

/** 小明 has talked with the agent before, and it remembers things about him. */
export function seedAgent(world: World) {
  const { agent } = world
  const ming = '1001'
  const { messages } = agent.newSession(ming)
  const add = (message: Partial<StoredMessage> & Pick<StoredMessage, 'role' | 'content'>) =>
    messages.push({ uuid: world.newId(), type: message.role, contentBlocks: [], ...message })
  for (let at = 1; at <= EXCHANGES; at++) {
    add({ role: 'user', content: `第${at}个问题：明天穿什么？` })
    const isError = at % 5 === 0
    add({
      role: 'assistant',
      content: isError ? '没有查到天气，带把伞总没错。' : `明天${12 + at}℃，**薄外套**就够了。`,
      contentBlocks: [
        { type: 'thinking', thinking: '先看天气，再看他平时的穿着。' },
        { type: 'tool_use', id: `w${at}`, name: 'weather', input: { city: '杭州', day: at } },
        { type: 'tool_result', id: `w${at}`, content: isError ? '超时' : `${12 + at}℃`, isError },
      ],
    })
    add({ role: 'user', type: 'tool_result', content: `${12 + at}℃` })
  }
  agent.usageOf(ming).tokens = 1_236_000
  const memory = { scope: 'user', enabled: 1, sortWeight: 0 }
  agent.memory.add(ming, { ...memory, title: '口味', content: '不吃香菜，喜欢清淡。' })
  agent.memory.add(ming, { ...memory, title: '工作', content: '在杭州做**设计**，周三在家办公。' })
}
