/*
 * Fills the agent with a past for one user: a conversation, a used part of the quota and two
 * memories. `seedAgent` writes through the same Agent that serves live chats, so the seeded data
 * shows up in its sessions, quota and answers. The words quoted in `skills` are typed by hand and
 * must match the words in `scripts.ts`, or a card would suggest a question that starts no
 * scenario.
 */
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

/** What 小明 asked, what the weather service answered, and what the agent made of it. */
const talks = [
  ['明天穿什么？', '晴，14℃ 到 22℃', '早晚凉，**薄外套**就够了。'],
  ['今晚适合跑步吗？', '多云，18℃，空气优', '很适合，别忘了**热身**。'],
  ['晾在外面的被子要收吗？', '下午三点有阵雨', '三点前收进来吧，**三点有雨**。'],
  ['周六爬山会下雨吗？', '周六晴，周日小雨', '周六**不会**，周日才有小雨。'],
  ['后天去苏州要带伞吗？', '', '没有查到天气，带把伞总没错。'],
  ['明早开车会有雾吗？', '六点到八点有大雾', '有，**八点以后**再出发更安全。'],
  ['这周哪天洗车好？', '周三起连晴四天', '**周三**，后面四天都是晴天。'],
  ['中午能在湖边野餐吗？', '晴，25℃，微风', '可以，记得带**防晒霜**。'],
  ['阳台的花今天浇水吗？', '傍晚有雨', '不用，**傍晚的雨**会替你浇。'],
  ['晚上看得到月亮吗？', '', '没有查到云量，抬头看看最准。'],
  ['明天骑车上班冷不冷？', '晴，9℃，北风四级', '有点冷，戴上**手套**。'],
  ['下周要把厚衣服拿出来吗？', '下周三降温八度', '要，**下周三**会降八度。'],
  ['孩子体育课会改到室内吗？', '上午大风，下午转小', '上午风大，**很可能**改到室内。'],
  ['周末去海边热不热？', '周末 28℃，海风三级', '不算热，**傍晚**最舒服。'],
  ['今天回家会堵在雨里吗？', '', '没有查到天气，早点出门总没错。'],
] as const

/** 小明 has talked with the agent before, and it remembers some of it. */
export function seedAgent(world: World) {
  const { agent } = world
  const ming = '1001'
  const { messages } = agent.newSession(ming)
  // `message` is spread last, so a given `type` or `contentBlocks` wins over the default; without
  // a `type`, the role is used.
  const add = (message: Partial<StoredMessage> & Pick<StoredMessage, 'role' | 'content'>) =>
    messages.push({ uuid: world.newId(), type: message.role, contentBlocks: [], ...message })
  for (const [at, [question, weather, answer]] of talks.entries()) {
    // An empty weather text stands for a failed lookup: the fifth talk gets id 'w4', the content
    // '超时' and `isError` true.
    const isError = !weather
    const content = weather || '超时'
    const id = `w${at}`
    add({ role: 'user', content: question })
    add({
      role: 'assistant',
      content: answer,
      contentBlocks: [
        { type: 'thinking', thinking: '先看天气，再看他平时的习惯。' },
        { type: 'tool_use', id, name: 'weather', input: { city: '杭州' } },
        { type: 'tool_result', id, content, isError },
      ],
    })
    // The tool's result is also stored as a message of its own, with the role 'user' but the type
    // 'tool_result'.
    add({ role: 'user', type: 'tool_result', content })
  }
  // `usageOf` stores the record it returns, so this assignment lasts. `quotaOf` turns it into
  // 1,236,000 / 400 = 3090 fen.
  agent.usageOf(ming).tokens = 1_236_000
  // `enabled` must be 1, since `chat` passes only such memories to the script.
  const memory = { scope: 'user', enabled: 1, sortWeight: 0 }
  agent.memory.add(ming, { ...memory, title: '口味', content: '不吃香菜，喜欢清淡。' })
  agent.memory.add(ming, { ...memory, title: '工作', content: '在杭州做设计，周三在家办公。' })
}
