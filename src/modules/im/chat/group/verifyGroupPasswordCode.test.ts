import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { expect, it } from 'vitest'
import { preferences } from '@/platform/preferences/preferences'
import { verifyGroupPasswordCode } from './verifyGroupPasswordCode'

it.each([
  [' 0412 ', '0412'],
  [412, '412'],
  [{ passwordCode: '0412' }, '0412'],
  [{ passwordCode: null, code: 412 }, '412'],
  [{ data: '0412' }, '0412'],
  [null, ''],
])('finds the password of the day in %j, and tells of it until that has arrived', async (told, word) => {
  preferences.remove('global_group_password_verified_date')
  await signIn()
  server.switches.change('/api/app/im/group/getPasswordCode', () => told)
  await verifyGroupPasswordCode('别的')
  expect(server.world.foundPasswords.size).toBe(0)
  server.switches.fail('/api/app/im/group/codeCache', { times: 1 })
  await verifyGroupPasswordCode(word)
  await verifyGroupPasswordCode(word)
  expect(server.world.foundPasswords.size).toBe(word ? 1 : 0)
})
