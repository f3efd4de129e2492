import { expect, it } from 'vitest'
import * as z from 'zod/mini'
import { MeetingSummary } from './MeetingSummary'
import { toPlainText } from './summaryTexts'

it.each([
  [
    'little',
    { overview: '谈了爬山。' },
    ['会议AI总结', '生成时间：', '参会人数：0人', '', '【整体概要】', '谈了爬山。'],
  ],
  [
    'everything',
    {
      createTime: '2026-03-05 09:07',
      participants: ['小明', '小红'],
      transcriptSummary: '两人商量。',
      topics: [{ title: '时间', detail: '中午太热' }, { title: '吃的' }],
      decisions: ['七点出发'],
      actionItems: [
        { task: '订车', assignee: '', deadline: '周五' },
        { task: '买菜', assignee: '小红' },
        { task: '看天气' },
      ],
    },
    [
      '会议AI总结',
      '生成时间：2026-03-05 09:07',
      '参会人数：2人',
      '',
      '【整体概要】',
      '',
      '',
      '【转写内容总结】',
      '两人商量。',
      '',
      '【讨论议题】',
      '1. 时间',
      '   中午太热',
      '2. 吃的',
      '',
      '【决议】',
      '• 七点出发',
      '',
      '【待办事项】',
      '1. 订车 - 周五',
      '2. 买菜 - 小红',
      '3. 看天气',
    ],
  ],
])('copies a summary with %s in it', (_, given, lines) => {
  expect(toPlainText(z.parse(MeetingSummary, given)).split('\n')).toEqual(lines)
})
