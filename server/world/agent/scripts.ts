/*
 * Picks the agent's answer by looking for known words in the user's message, and plays it out on a
 * Turn. A script awaits the Turn's methods one after another, so its order is the order in which
 * events are streamed and the history grows. Most scripts only talk; those built by `plan` return
 * a Plan, which Agent keeps on the session and runs later on a new Turn once the user approves.
 * Ending the Turn makes the script's next pause throw, which stops the script.
 */
import type { Plan, Script, Turn } from './Turn'
import { articles, guide, longParagraph, luggage, pictureStory, renovation, table, thoughts } from './texts'

interface Scenario {
  /** A message that contains this word starts the scenario. */
  word: string
  /** What the scenario shows to a developer. */
  shows: string
  script: Script
}

/** Each way in which an answer can go. */
const scenarios: Scenario[] = [
  { word: '诗', shows: '几句话的回答', script: (turn) => turn.say('云过春山雨未收，\n一溪花影送行舟。') },
  {
    word: '攻略',
    shows: '标题、列表、引用、表格和代码',
    async script(turn) {
      await turn.think('他想出门走走。先弄清时间和季节，再把路线排得松一点，最后给一张花费表。')
      await turn.say(guide)
    },
  },
  { word: '图片', shows: '带图片的回答', script: (turn) => turn.say(pictureStory) },
  {
    word: '行李',
    shows: '一口气说出四十行',
    // `sayAtOnce` returns nothing, so `async` supplies the promise that a Script must return.
    script: async (turn) => turn.sayAtOnce(luggage),
  },
  {
    word: '礼物',
    shows: '想很久，说得很短',
    // 1000 characters go out in pieces of four with 20 ms after each, so the thinking lasts about
    // 5 seconds at pace 1.
    async script(turn) {
      await turn.think(thoughts(1000))
      await turn.say('送一条手织的围巾吧。')
    },
  },
  { word: '长文', shows: '两万字的回答', script: (turn) => turn.say(articles(20_000)) },
  {
    word: '长段',
    shows: '两万字的一整段',
    script: (turn) => turn.say(longParagraph(20_000)),
  },
  {
    word: '天气',
    shows: '调用工具，其中一次失败',
    async script(turn) {
      await turn.think('天气要查实时数据，先试气象台的接口。')
      // A failed tool is only a result marked as an error; the turn stays open and the script goes
      // on to the next tool.
      await turn.use('weather_station', { city: '杭州' }, '连接气象台超时', { isError: true })
      await turn.use('web_search', { query: '杭州 天气 今天' }, '{"weather":"多云","low":18,"high":26}')
      await turn.say(
        '气象台没有回应，我改查了[网上的预报][1]：杭州今天**多云**，18～26℃，傍晚有风，带件薄外套。\n\n[1]: https://weather.example/hangzhou',
      )
    },
  },
  {
    word: '计划',
    shows: '先列计划，同意后逐步执行',
    script: (turn) =>
      plan(turn, '整理一份周末露营方案', [
        ['查询周末天气', '周六晴，周日多云，夜里 14℃。'],
        ['挑选营地', '湖边营地有空位，离城 40 分钟。'],
        ['列出物品清单', table],
      ]),
  },
  {
    word: '装修',
    shows: '十二步的长计划',
    script: (turn) =>
      plan(
        turn,
        '把老房子重新装修一遍',
        renovation.map((step) => [step, `${step}：已经安排好了。`]),
      ),
  },
  {
    word: '失败',
    shows: '执行到一半失败的计划',
    // The null makes the second step fail, and `execute` returns there, so the third step is never
    // started.
    script: (turn) =>
      plan(turn, '预订今晚的餐厅', [
        ['查找附近餐厅', '找到三家。'],
        ['提交预订', null],
        ['发送确认', ''],
      ]),
  },
  {
    word: '旅行',
    shows: '反过来问你几个问题',
    async script(turn) {
      await turn.say('好，先问你几件事。')
      const answers = await turn.askUser([
        {
          header: '目的地',
          question: '想去哪里？',
          options: [
            { label: '海边', description: '看日出' },
            { label: '山里', description: '住木屋' },
            { label: '古镇' },
          ],
        },
        {
          header: '偏好',
          question: '喜欢做什么？',
          multiSelect: true,
          options: [{ label: '美食' }, { label: '徒步' }, { label: '拍照' }, { label: '发呆' }],
        },
        { question: '还有什么要求？' },
      ])
      // An answer is one string or, for a multiple choice, a list. `flat` makes both a list: '海边'
      // stays '海边', and ['美食', '拍照'] becomes '美食、拍照'.
      const said = Object.entries(answers).map(
        ([question, answer]) => `- ${question}**${[answer].flat().join('、')}**`,
      )
      await turn.say(`\n\n记下了：\n\n${said.join('\n')}\n\n我会按这些来安排。`)
    },
  },
  {
    word: '清理',
    shows: '动手前征求你的同意，连着两次',
    async script(turn) {
      for (const [tool, input] of [
        ['delete_files', { folder: '下载', olderThanDays: 30 }],
        ['empty_trash', { confirm: true }],
      ] as const) {
        // Returns at once for a tool the user has always allowed or denied; otherwise it waits for
        // the answer. A refusal skips this tool only, and the loop still asks about the next one.
        if (await turn.mayUse(tool, input)) {
          await turn.use(tool, input, '完成')
          await turn.say(`已执行 \`${tool}\`。\n\n`)
        } else await turn.say(`好的，不执行 \`${tool}\`。\n\n`)
      }
    },
  },
  {
    word: '出错',
    shows: '出错的回答',
    async script(turn) {
      await turn.say('让我想想')
      // The turn is over from here on, so the 'result' event that `run` sends after a script does
      // nothing.
      turn.end({ type: 'error', error: '模型暂时不可用，请稍后再试' })
    },
  },
  {
    word: '断线',
    shows: '说到一半断线，自动接上',
    async script(turn) {
      await turn.say('我正说到一半，')
      // Only the listener's stream breaks. The script keeps adding events, and a listener who
      // returns with the last event number continues from there.
      turn.breakOff()
      await turn.say('线路断了一下，又接上了，一个字也没有重复。')
    },
  },
  {
    word: '没信号',
    shows: '一开始就断线，几次都连不上',
    async script(turn) {
      // Each attempt to follow uses up one break, so four connections fail and the fifth gets
      // through.
      turn.breakOff(4)
      await turn.pause(300)
      await turn.say('终于连上了，刚才的问题我还记得。')
    },
  },
]

/** The answer to a message of somebody about whom the agent remembers these texts. */
export function scriptFor(asked: string, memory: { title: string; content: string }[]): Script {
  // Tested before the scenarios, so a message with both 记得 and 计划 is answered from memory.
  if (asked.includes('记得')) {
    const known = memory.map(({ title, content }) => `- **${title}**：${content}`).join('\n')
    return (turn) => turn.say(known ? `我记得这些：\n\n${known}` : '我还没有记住关于你的事。')
  }
  // The order of the list decides, not the order in the message: '旅行攻略' starts 攻略, which stands
  // before 旅行.
  return scenarios.find(({ word }) => asked.includes(word))?.script ?? ((turn) => turn.say(overview))
}

/**
 * Built once from `scenarios` when the module loads, so it has to stand below that list; a new
 * scenario appears here by itself.
 */
const overview = `这个我还不会。我是本地服务器上的演示助手，你可以这样问我：

${scenarios.map(({ word, shows }) => `- **${word}**：${shows}`).join('\n')}
- **你记得什么**：说出记忆文件里的内容`

/** Steps with what each brings, or null if it fails. */
async function plan(turn: Turn, objective: string, steps: [string, string | null][]): Promise<Plan> {
  const numbered = steps.map(([description], at) => ({ id: at + 1, description }))
  turn.tell({ type: 'plan_mode_entered' })
  await turn.pause(1500)
  // Set directly and without an event: listeners get the plan from 'plan_ready', while the history
  // needs it as text.
  turn.message.content = `${objective}\n\n${numbered.map(({ id, description }) => `${id}. ${description}`).join('\n')}`
  turn.tell({ type: 'plan_ready', sessionId: turn.sessionId, planContent: { objective, steps: numbered } })
  // The inner `turn` is the new one begun on approval, not the finished one that presented the
  // plan.
  return { objective, execute: (turn) => execute(turn, steps) }
}

async function execute(turn: Turn, steps: [string, string | null][]) {
  for (const [at, [stepDescription, found]] of steps.entries()) {
    const step = { stepId: at + 1, stepDescription, totalSteps: steps.length }
    turn.tell({ type: 'step_start', ...step })
    turn.tell({ type: 'step_progress', ...step, stepStatus: 'IN_PROGRESS' })
    await turn.pause(1500)
    turn.tell({ type: 'step_end', ...step, stepStatus: found === null ? 'FAILED' : 'COMPLETED' })
    // Only null means failure. An empty string counts as completed.
    if (found === null) {
      turn.end({ type: 'error', error: `“${stepDescription}”没有成功` })
      return
    }
    await turn.say(`${found}\n\n`)
  }
}
