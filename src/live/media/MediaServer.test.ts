import { server } from '@tests/server'
import { expect, it } from 'vitest'
import { MediaServer } from './MediaServer'

it('takes the one parameter although the other can’t be read', async () => {
  const told = { kSrsHost: 'media.example', kSrsSecret: null }
  server.switches.change('/api/app/base/comm/param', () => JSON.stringify(told))
  await MediaServer.loadFromServer()
  expect(MediaServer.streamUrl('1')).toBe('webrtc://media.example/live/1')
})
