import { expect, it } from 'vitest'
import { Codes, type CodeTarget } from './Codes'

it.each<[string, CodeTarget[]]>([
  [Codes.ofUser('42'), [{ userID: '42' }]],
  [Codes.ofGroup('1680000001'), [{ groupID: '1680000001' }]],
  [`看这里 ${Codes.ofGroup('userID:7')}`, [{ groupID: 'userID:7' }]],
  ['mp://a:b:c', [{ appId: 'a', shareCode: 'b:c' }]],
  ['https://x.example/mp://a:b', [{ appId: 'a', shareCode: 'b' }]],
  ['https://x.example/garden', [{ link: 'https://x.example/garden' }]],
  ['userID:1,mp://a:b', [{ userID: '1,mp://a:b' }, { appId: 'a', shareCode: 'b' }]],
  ['6901234567892', []],
])('reads %s', (text, targets) => {
  expect(Codes.read(text)).toEqual(targets)
})
