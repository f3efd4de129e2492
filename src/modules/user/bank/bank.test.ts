import { openPage, topPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { when } from '@tests/when'
import { beforeEach, expect, it } from 'vitest'
import { feedback } from '@/design/overlay/feedback'
import { nav } from '@/platform/navigation'
import { BankCardController } from './BankCardController'
import { EditBankCardController } from './EditBankCardController'
import { formatBankCardNumber } from './formatBankCardNumber'

beforeEach(() => signIn())

it.each([
  [19, '**** **** **** *** 6789'],
  [16, '**** **** **** 3456'],
  [13, '**** **** * 0123'],
  [12, '*** *** ** 9012'],
  [11, '*** *** * 8901'],
  [8, '** **  5678'],
  [5, '*   2345'],
  [4, '1234'],
  [3, '123'],
])('shows only the end of a number of %i characters', (length, text) => {
  expect(formatBankCardNumber('1234567890123456789'.slice(0, length))).toBe(text)
})

const card = { accountName: '王小明', accountNo: '6222 0000', kind: '微信', accountBank: '微信' }

it.each([
  [{ accountName: ' ' }, '请输入持卡人姓名'],
  [{ accountNo: '' }, '请输入银行卡卡号'],
  [{ kind: '' }, '请选择卡类型'],
  [{ accountBank: '' }, '请填写开户行'],
])('asks for what is missing: %o', async (missing, text) => {
  const form = await openPage(EditBankCardController, '/user/bank_edit')
  await form.kinds.reload()
  Object.assign(form, card, missing)
  await form.confirm()
  expect(feedback.shown?.text).toBe(text)
})

it('adds a card once however often it is tapped, keeps its number nowhere, and unbinds it again', async () => {
  const list = await openPage(BankCardController, '/user/bank_list')
  const form = await openPage(EditBankCardController, '/user/bank_edit')
  await form.kinds.reload()
  Object.assign(form, card)
  expect(JSON.stringify(nav.top!.kept)).not.toContain('6222')
  server.switches.lose('/api/app/user/bank/card/add', { times: 1 })
  await expect(form.confirm()).rejects.toThrow()
  await Promise.all([form.confirm(), form.confirm()])

  expect(await topPage(BankCardController)).toBe(list)
  await list.cards.reload()
  expect(list.cards.value!.map(({ accountNo }) => accountNo)).toEqual(['****0000', '************1234'])
  await list.deleteBankCard(list.cards.value![0]!.id)
  expect(list.cards.value).toHaveLength(1)
  expect(server.world.bankCards.of('1001')).toHaveLength(1)
})

it('shows a card no longer that the server has unbound, though its answer was lost', async () => {
  const list = await openPage(BankCardController, '/user/bank_list')
  await list.cards.reload()
  server.switches.lose('/api/app/user/bank/card/delete', { times: 1 })
  await expect(list.deleteBankCard(list.cards.value![0]!.id)).rejects.toThrow()
  await when(() => list.cards.value!.length === 0)
})
