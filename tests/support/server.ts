import { afterAll, beforeEach } from 'vitest'
import { settings } from '@/settings'
import { startServer } from '../../server/startServer'

/**
 * The real local server for the tests of one file: importing it is enough. It runs in the same process, the
 * application's settings lead to it, and each test gets a fresh world.
 */
export const server = await startServer()
settings.origin = server.url

beforeEach(() => server.reset())
afterAll(() => server.close())
