import { renderToStaticMarkup } from 'react-dom/server'
import { expect, it } from 'vitest'
import { Scope } from '@/platform/registry'
import { ScopeContext } from '@/platform/registry/useController'
import { MeetingDetailController } from './MeetingDetailController'
import { SummaryCard } from './SummaryCard'
import '@tests/application'

const failure = new Error()
const found = (overview: string) => ({ value: { found: { overview } }, failure: null })

it.each<[string, object, line: string]>([
  ['on its way', { value: null, failure: null }, ''],
  ['missing', { value: { found: null }, failure: null }, '暂无总结'],
  ['out of reach', { value: null, failure }, '加载失败，点击重试'],
  ['out of reach since it was missing', { value: { found: null }, failure }, '加载失败，点击重试'],
  ['there', found('去爬山'), '去爬山'],
  ['there though it can’t be loaded anew', { ...found('去爬山'), failure }, '去爬山'],
  ['long', found('山'.repeat(41)), `${'山'.repeat(40)}...`],
  ['there without an overview', found(''), '点击查看会议总结'],
])('says of a summary that it is %s', (_, summary, line) => {
  const scope = new Scope('detail')
  scope.put(MeetingDetailController, { summary, isRegeneratingSummary: false } as never)
  const html = renderToStaticMarkup(
    <ScopeContext value={scope}>
      <SummaryCard />
    </ScopeContext>,
  )
  expect(html.replace(/<[^>]+>/g, '')).toBe(`AI会议总结${line}`)
})
