import { spawn } from 'node:child_process'
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { createInterface } from 'node:readline'
import WebSocket from 'ws'
import { onPath } from '../../scripts/findChromium.mjs'
import { type Engine, type Point, SCREEN } from './Phone'

const SETTINGS = {
  'dom.w3c_touch_events.enabled': 1,
  // A finger is what it has, not a mouse.
  'ui.primaryPointerCapabilities': 1,
  'ui.allPointerCapabilities': 1,
  'intl.accept_languages': 'zh-CN',
  // A test camera and a test microphone, which need no permission.
  'media.navigator.streams.fake': true,
  'media.navigator.permission.disabled': true,
  'permissions.default.desktop-notification': 1,
  'browser.shell.checkDefaultBrowser': false,
  'browser.startup.page': 0,
  'datareporting.policy.dataSubmissionEnabled': false,
}

/** What Firefox answers to a script: a value with its type, since the page could answer anything. */
interface Remote {
  type: 'success' | 'exception'
  result?: { value?: unknown }
  exceptionDetails?: { text: string }
}

export const firefox: Engine = {
  name: 'Firefox',
  find: () =>
    [process.env.FIREFOX ?? onPath('firefox-esr', 'firefox')].filter((binary) => binary !== undefined),
  howToGet: 'apt-get install firefox-esr pulseaudio; or FIREFOX=<program>',
  async start(binary, url) {
    const profile = mkdtempSync(join(tmpdir(), 'firefox-'))
    const settings = Object.entries(SETTINGS).map(
      (pair) => `user_pref(${pair.map((part) => JSON.stringify(part))});`,
    )
    writeFileSync(join(profile, 'user.js'), settings.join('\n'))
    // The last argument lets us reach the window around the page, which alone can be touched as by a finger.
    const args = [
      '--headless',
      '--no-remote',
      '--profile',
      profile,
      '--remote-debugging-port=0',
      '--remote-allow-system-access',
    ]
    const sound = playSilently(profile)
    // High enough for the phone's screen below Firefox's own bars.
    const env = {
      ...process.env,
      MOZ_HEADLESS_WIDTH: '500',
      MOZ_HEADLESS_HEIGHT: '1000',
      ...(sound && { PULSE_SERVER: `unix:${profile}/sound` }),
    }
    const browser = spawn(binary, args, { env, stdio: ['ignore', 'ignore', 'pipe'] })
    const ended = new Promise((resolve) => browser.once('exit', resolve))
    const send = await connect(await addressOf(browser.stderr))
    const { capabilities } = await send<{ capabilities: { browserVersion: string } }>('session.new', {
      capabilities: {},
    })
    const { contexts } = await send<Tree>('browsingContext.getTree', {})
    const { context } = contexts[0]!
    await send('browsingContext.setViewport', { context, viewport: SCREEN })

    const evaluate = async (context: string, expression: string) => {
      const answer = await send<Remote>('script.evaluate', {
        target: { context },
        expression,
        awaitPromise: true,
      })
      if (answer.type === 'exception') throw new Error(answer.exceptionDetails!.text)
      return answer.result!.value as string | undefined
    }
    const chrome = await send<Tree>('browsingContext.getTree', { 'moz:scope': 'chrome', maxDepth: 0 })
    const window = chrome.contexts.find(({ url }) => url.endsWith('browser.xhtml'))!.context
    return {
      browser: `Firefox ${capabilities.browserVersion}`,
      async open(address) {
        await send('browsingContext.navigate', { context, url: new URL(address, url).href, wait: 'complete' })
      },
      // As text, because Firefox describes values instead of giving them.
      async run(script) {
        const text = await evaluate(
          context,
          `Promise.resolve(${script}).then((value) => JSON.stringify(value))`,
        )
        return text && JSON.parse(text)
      },
      async touch(path, ms) {
        await evaluate(window, `((__name) => (${touch})(...${JSON.stringify([path, ms])}))((named) => named)`)
      },
      async type(text) {
        const actions = [...text].flatMap((value) => ['keyDown', 'keyUp'].map((type) => ({ type, value })))
        await send('input.performActions', { context, actions: [{ type: 'key', id: 'keyboard', actions }] })
      },
      picture: async () =>
        (await send<{ data: string }>('browsingContext.captureScreenshot', { context })).data,
      async close() {
        browser.kill()
        sound?.kill()
        await ended
        rmSync(profile, { recursive: true, force: true })
      },
    }
  },
}

interface Tree {
  contexts: { context: string; url: string }[]
}

/** Firefox records no voice on a machine that can't play sounds: this takes them, and nobody hears them. */
function playSilently(folder: string) {
  const binary = onPath('pulseaudio')
  const modules = ['module-null-sink', `module-native-protocol-unix socket=${folder}/sound auth-anonymous=1`]
  const args = [
    '-n',
    '--daemonize=no',
    '--use-pid-file=no',
    '--exit-idle-time=-1',
    ...modules.map((one) => `--load=${one}`),
  ]
  return binary ? spawn(binary, args, { stdio: 'ignore' }) : undefined
}

/** Waits until Firefox says where it listens. */
async function addressOf(output: NodeJS.ReadableStream): Promise<string> {
  for await (const line of createInterface(output)) {
    const [address] = /ws:\/\/\S+/.exec(line) ?? []
    if (address) return `${address}/session`
  }
  throw new Error('Firefox ended before it listened')
}

/** Speaks WebDriver BiDi, the language in which browsers are driven. */
async function connect(address: string) {
  const socket = new WebSocket(address)
  const waiting = new Map<number, (answer: { result: unknown; message?: string }) => void>()
  socket.on('message', (data) => {
    const answer = JSON.parse(String(data))
    waiting.get(answer.id)?.(answer)
    waiting.delete(answer.id)
  })
  await new Promise((resolve, reject) => socket.once('open', resolve).once('error', reject))
  let last = 0
  return async <T>(method: string, params: object): Promise<T> => {
    const id = ++last
    socket.send(JSON.stringify({ id, method, params }))
    const { result, message } = await new Promise<{ result: unknown; message?: string }>((resolve) =>
      waiting.set(id, resolve),
    )
    if (message !== undefined) throw new Error(`${method}: ${message}`)
    return result as T
  }
}

/** What Firefox's own window can do. */
interface FirefoxWindow {
  gBrowser: { selectedBrowser: Element }
  mozInnerScreenX: number
  mozInnerScreenY: number
  devicePixelRatio: number
  windowUtils: {
    TOUCH_CONTACT: number
    TOUCH_REMOVE: number
    sendNativeTouchPoint(
      id: number,
      state: number,
      x: number,
      y: number,
      pressure: number,
      angle: number,
    ): void
  }
}

/** Runs in Firefox's own window. Touches that are made in the page itself neither scroll nor tap. */
async function touch(path: Point[], ms: number) {
  const { gBrowser, mozInnerScreenX, mozInnerScreenY, devicePixelRatio, windowUtils } =
    window as unknown as FirefoxWindow
  const view = gBrowser.selectedBrowser.getBoundingClientRect()
  const send = (state: number, { x, y }: Point) => {
    const [left, top] = [mozInnerScreenX + view.x + x, mozInnerScreenY + view.y + y].map((px) =>
      Math.round(px * devicePixelRatio),
    )
    windowUtils.sendNativeTouchPoint(1, state, left!, top!, 1, 90)
  }
  for (const point of path) {
    send(windowUtils.TOUCH_CONTACT, point)
    await new Promise((resolve) => setTimeout(resolve, ms / path.length))
  }
  send(windowUtils.TOUCH_REMOVE, path.at(-1)!)
}
