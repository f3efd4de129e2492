import { afterAll, beforeEach } from 'vitest'
import WebSocket from 'ws'
import { serverTime } from '@/platform/time/serverTime'
import { settings } from '@/settings'
import { startServer } from '../../server/startServer'

export { longId } from '../../server/world/longId'

/**
 * Starts the real local server for the tests of one file: importing this module is enough. It runs in the same process,
 * the application's settings point to it, and each test gets fresh data.
 */
export const server = await startServer()
settings.origin = server.url
// Before version 22 Node.js had no WebSocket.
globalThis.WebSocket ??= WebSocket as unknown as typeof globalThis.WebSocket

beforeEach(() => {
  server.reset()
  serverTime.learn(Date.now())
})
afterAll(() => server.close())
