/** What the agent says at length. */

export const table = `| 物品 | 数量 | 谁带 |
| --- | --- | --- |
| 帐篷 | 1 | 小明 |
| 睡袋 | 2 | 小红 |
| 炉具与气罐 | 1 | 小明 |`

/**
 * Backticks inside the text are escaped because the whole guide is a template literal.
 */
export const guide = `# 杭州两日游

春天去正好，**人少的时候**最舒服。下面是一份不赶路的安排：

## 第一天：湖边

1. 早上沿着西湖走到断桥
2. 中午在河坊街吃面（*片儿川*）
3. 傍晚到宝石山看日落

> 周末的断桥很挤，八点前到，湖面上还有雾。

## 第二天：山里

- 九溪十八涧，水不深，可以踩
- 龙井村喝茶
  - 新茶在清明前后
  - 一杯可以续一下午

## 花费

| 项目 | 每人 | 备注 |
| --- | ---: | --- |
| 住宿 | ¥260 | 民宿一晚 |
| 吃饭 | ¥180 | 四顿 |
| 交通 | ¥35 | 地铁与公交 |

想把它放进日历，可以用这段代码：

\`\`\`js
const trip = { from: '2027-03-20', days: 2 }
calendar.add('杭州两日游', trip)
\`\`\`

---

要不要我再帮你找找住的地方？`

export const pictureStory = `这是你要的海边：

![海边](/media/samples/sea.jpg)

如果更喜欢山，可以看看这张：

![山](/media/samples/hill.jpg)

两张都是清晨拍的，光线**很柔和**。`

/**
 * Holds no line break, so any number of repeats still forms a single paragraph.
 */
const paragraph =
  '这一段讲的是怎样把一件事慢慢做好。先看清楚它的样子，再决定从哪里下手；做完一步就停下来看看，**不对的地方马上改**，不要留到最后。'

/** An essay of about so many characters. */
export function articles(length: number): string {
  let text = ''
  // The length is tested before each section and nothing is cut, so the essay ends with a whole
  // section and may run past `length`.
  for (let at = 1; text.length < length; at++) {
    // The sections take turns: the first gets the long paragraph (1 % 3 = 1), the second the
    // table, the third the list, and the fourth the paragraph again.
    const rest = [`- 第一点\n- 第二点，带\`代码\`\n- 第三点`, paragraph.repeat(12), table][at % 3]
    text += `## 第${at}节\n\n${paragraph.repeat(4)}\n\n${rest}\n\n`
  }
  return text
}

/**
 * Rounded up to whole paragraphs, so the text is at least `length` long and no bold mark is left
 * open.
 */
export const longParagraph = (length: number) => paragraph.repeat(Math.ceil(length / paragraph.length))

const THOUGHT = '先想清楚要去几天、那边冷不冷，再看箱子有多大；能在当地买到的就不带，'

/**
 * Repeated past the wanted length and then cut to exactly `length`, even in the middle of a
 * sentence.
 */
export const thoughts = (length: number) =>
  THOUGHT.repeat(Math.ceil(length / THOUGHT.length)).slice(0, length)

/** Forty things, each on a line of its own. */
export const luggage = `${[
  '证件：身份证、护照、驾照、学生证、车票',
  '衣服：外套、毛衣、衬衫、长裤、短裤、睡衣、袜子、帽子',
  '洗漱：牙刷、牙膏、毛巾、梳子、洗面奶、防晒霜、润唇膏',
  '电子：手机、充电器、充电宝、耳机、相机、转换插头',
  '药品：创可贴、感冒药、肠胃药、晕车药、驱蚊液',
  '其他：雨伞、水杯、纸巾、背包、笔、零食、眼罩、颈枕、钥匙',
]
  .flatMap((line) => {
    const [kind, things] = line.split('：')
    return things!.split('、').map((thing) => `- ${kind}：${thing}`)
  })
  .join('\n')}`

/** The steps of a long plan. */
export const renovation = [
  '量房并画出平面图',
  '确定预算和工期',
  '比较三家装修公司',
  '签订合同',
  '拆除旧墙面和地板',
  '改造水电',
  '卫生间做防水',
  '铺瓷砖',
  '刷墙',
  '安装橱柜和门',
  '安装灯具和洁具',
  '通风并验收',
]
