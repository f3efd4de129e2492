import { afterAll, beforeEach } from 'vitest'
import WebSocket from 'ws'
import { settings } from '@/settings'
import { startServer } from '../../server/startServer'

/**
 * The real local server for the tests of one file: importing it is enough. It runs in the same process, the
 * application's settings lead to it, and each test gets a fresh world.
 */
export const server = await startServer()
settings.origin = server.url
// Node.js has had one only since version 22.
globalThis.WebSocket ??= WebSocket as unknown as typeof globalThis.WebSocket

beforeEach(() => server.reset())
afterAll(() => server.close())
