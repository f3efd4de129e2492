import 'fake-indexeddb/auto'
import { afterEach } from 'vitest'
import WebSocket from 'ws'
import { createImEngine, type ImEngine, type ImEvents, imEngine } from '@/platform/im_engine'
import type { Platform } from '@/platform/im_engine/Logins'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { settings } from '@/settings'
import { ImSwitches } from '../../server/im/switches'
import { server } from './server'

export const imSwitches = new ImSwitches(server)

export interface ImDevice extends ImEngine {
  /** Logs in and waits until everything is here. */
  enter(userID: string): Promise<void>
  /** Cuts its link until it comes back online, and waits until it knows. */
  goOffline(): Promise<void>
  /** Waits until it has caught up. */
  goOnline(): Promise<ImEvents['syncFinish']>
  /** The values of these events from now on. */
  hear<E extends keyof ImEvents>(event: E): ImEvents[E][]
  /** The next one of these events that passes the test. */
  next<E extends keyof ImEvents>(event: E, test?: (value: ImEvents[E]) => boolean): Promise<ImEvents[E]>
}

const devices = new Set<ImEngine>()
let count = 0

/** A person's phone without a browser: a messaging engine of its own. The same `dataDir` finds its store again. */
export async function imDevice(
  dataDir = `phone ${++count}`,
  Socket = WebSocket,
  locks?: Platform['locks'],
): Promise<ImDevice> {
  return enable(
    createImEngine({ indexedDB, WebSocket: Socket as unknown as Platform['WebSocket'], locks }),
    dataDir,
  )
}

/** The application's own phone. */
export const ownDevice = () => enable(imEngine, `phone ${++count}`)

async function enable(engine: ImEngine, dataDir: string): Promise<ImDevice> {
  await engine.initSDK({
    platformID: 2,
    apiAddr: settings.imApiUrl,
    wsAddr: settings.imWsUrl,
    dataDir,
    logLevel: 5,
  })
  return equip(engine)
}

/** Gives an engine that has been set up what tests do with a phone. */
export function equip(engine: ImEngine): ImDevice {
  devices.add(engine)
  const next: ImDevice['next'] = (event, test = () => true) =>
    new Promise((resolve) => {
      const stop = engine.on(event, (value) => {
        if (!test(value)) return
        stop()
        resolve(value)
      })
    })
  // Its getters stay alive, which a copy would freeze.
  return Object.assign(engine, {
    next,
    hear: <E extends keyof ImEvents>(event: E) => {
      const heard: ImEvents[E][] = []
      engine.on(event, (value) => void heard.push(value))
      return heard
    },
    async goOffline() {
      const isDown = next('connecting')
      imSwitches.link(engine.userID, false)
      await isDown
    },
    async goOnline() {
      const synced = next('syncFinish')
      imSwitches.link(engine.userID, true)
      wakePhones()
      return synced
    },
    async enter(userID: string) {
      const synced = next('syncFinish')
      await engine.login({ userID, token: server.world.sessions.start(userID).imToken })
      await synced
    },
  })
}

/** All phones are taken out of the pocket: links come back at once. */
export function wakePhones() {
  lifecycle.isInFront = false
  lifecycle.isInFront = true
}

afterEach(async () => {
  await Promise.all([...devices].map((device) => device.logout()))
  devices.clear()
})
