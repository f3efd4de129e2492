import 'fake-indexeddb/auto'
import { afterEach } from 'vitest'
import WebSocket from 'ws'
import { createImEngine, type ImEngine, type ImEvents, imEngine } from '@/platform/im_engine'
import type { Platform } from '@/platform/im_engine/Logins'
import { Store } from '@/platform/im_engine/store/Store'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { settings } from '@/settings'
import { ImSwitches } from '../../server/im/ImSwitches'
import { server } from './server'

export const imSwitches = new ImSwitches(server)

export interface ImDevice extends ImEngine {
  /** Signs in and waits until all data has arrived. */
  enter(userID: string): Promise<void>
  /** Cuts the connection, which stays away until `goOnline`, and waits until the engine has noticed. */
  goOffline(): Promise<void>
  /** Restores the connection and waits until the engine has received everything that it missed. */
  goOnline(): Promise<ImEvents['syncFinish']>
  /** Collects the values of this event from now on. */
  hear<E extends keyof ImEvents>(event: E): ImEvents[E][]
  /** Waits for the next event of this kind that passes the test, and gives its value. */
  next<E extends keyof ImEvents>(event: E, test?: (value: ImEvents[E]) => boolean): Promise<ImEvents[E]>
}

const devices = new Set<ImEngine>()
let count = 0

/** A phone without a browser: only a messaging engine. With the same `dataDir` it finds the data of an earlier one. */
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

/** The phone on which the application itself runs in the test. */
export const ownDevice = async () => enable(imEngine, `phone ${++count}`)

function enable(engine: ImEngine, dataDir: string): ImDevice {
  engine.setUp({
    platformID: 2,
    apiAddr: settings.imApiUrl,
    wsAddr: settings.imWsUrl,
    dataDir,
  })
  return equip(engine)
}

/** Adds the methods of an `ImDevice` to an engine. */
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
  // `assign` changes the engine itself, because a copy would have fixed values in place of its getters.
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

/** Does what happens when users look at their phones again: lost connections are restored at once. */
export function wakePhones() {
  lifecycle.isInFront = false
  lifecycle.isInFront = true
}

afterEach(async () => {
  await Promise.all([...devices].map((device) => device.logout()))
  devices.clear()
  // Each test has a new server, and phones would keep what they alone know. Only stores of messages have a slash.
  const stores = (await indexedDB.databases()).filter(({ name }) => name?.includes('/'))
  await Promise.all(stores.map(({ name }) => Store.remove(indexedDB, name!)))
})
