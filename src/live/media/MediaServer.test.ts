import { server } from '@tests/server'
import { expect, it } from 'vitest'
import { MediaServer } from './MediaServer'

it.each<[string, unknown, host: string, secret: string]>([
  ['both', { kSrsHost: 'one.example', kSrsSecret: 'ab12' }, 'one.example', 'ab12'],
  ['a host beside null', { kSrsHost: 'two.example', kSrsSecret: null }, 'two.example', 'ab12'],
  ['a secret beside a number', { kSrsHost: 7, kSrsSecret: 'cd34' }, 'two.example', 'cd34'],
  ['nothing', null, 'two.example', 'cd34'],
])('takes %s, and leaves the rest as it was', async (_, told, host, secret) => {
  server.switches.change('/api/app/base/comm/param', () => JSON.stringify(told))
  await MediaServer.loadFromServer()
  const { hostname, searchParams } = new URL(MediaServer.requestUrl('whip', '1'))
  expect([hostname, searchParams.get('secret')]).toEqual([host, secret])
})
