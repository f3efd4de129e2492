/** What the agent says at length. */

export const table = `| 物品 | 数量 | 谁带 |
| --- | --- | --- |
| 帐篷 | 1 | 小明 |
| 睡袋 | 2 | 小红 |
| 炉具与气罐 | 1 | 小明 |`

export const guide = `# 杭州两日游

春天去正好，**人少的时候**最舒服。下面是一份不赶路的安排：

## 第一天：湖边

1. 早上沿着西湖走到断桥
2. 中午在河坊街吃*片儿川*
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

const paragraph =
  '这一段讲的是怎样把一件事慢慢做好。先看清楚它的样子，再决定从哪里下手；做完一步就停下来看看，**不对的地方马上改**，不要留到最后。'

/** An essay of about so many characters. */
export function articles(length: number): string {
  let text = ''
  for (let at = 1; text.length < length; at++) {
    const rest = [`- 第一点\n- 第二点，带\`代码\`\n- 第三点`, paragraph.repeat(12), table][at % 3]
    text += `## 第${at}节\n\n${paragraph.repeat(4)}\n\n${rest}\n\n`
  }
  return text
}

export const longParagraph = (length: number) => paragraph.repeat(Math.ceil(length / paragraph.length))
