import { readFileSync, writeFileSync } from 'node:fs'
import { connect, type Socket } from 'node:net'
import { join } from 'node:path'
import { onPath } from '../../scripts/findChromium.mjs'
import type { Engine } from './Phone'
import { type Ask, type Command, drivenPhone, untilUp, Workshop } from './WebDriver'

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
  // Any free one: the browser writes it into its profile.
  'marionette.port': 0,
}

/** Firefox has names of its own for what it is asked. */
const NAMES: Record<Command, string> = {
  url: 'WebDriver:Navigate',
  'execute/async': 'WebDriver:ExecuteAsyncScript',
  actions: 'WebDriver:PerformActions',
  screenshot: 'WebDriver:TakeScreenshot',
  'window/rect': 'WebDriver:SetWindowRect',
}

export const firefox: Engine = {
  name: 'Firefox',
  find: () =>
    [process.env.FIREFOX ?? onPath('firefox-esr', 'firefox')].filter((binary) => binary !== undefined),
  howToGet: 'apt-get install firefox-esr pulseaudio; or FIREFOX=<program>',
  async start(binary, url) {
    const workshop = new Workshop()
    const { folder } = workshop
    const settings = Object.entries(SETTINGS).map(
      (pair) => `user_pref(${pair.map((part) => JSON.stringify(part))});`,
    )
    writeFileSync(join(folder, 'user.js'), settings.join('\n'))
    const hasSound = playSilently(workshop)
    // The last argument lets us reach the window around the page, which alone can be touched as by a finger.
    const args = [
      '--headless',
      '--no-remote',
      '--profile',
      folder,
      '--marionette',
      '--remote-allow-system-access',
    ]
    workshop.start(binary, args, {
      env: { ...process.env, ...(hasSound && { PULSE_SERVER: `unix:${folder}/sound` }) },
    })
    const port = await untilUp(() => readFileSync(join(folder, 'MarionetteActivePort'), 'utf8'))
    const send = speak(connect(Number(port), '127.0.0.1'))
    const { capabilities } = await send<{ capabilities: { browserVersion: string } }>(
      'WebDriver:NewSession',
      {},
    )
    const ask: Ask = async <T>(command: Command, body = {}) => {
      const answer = await send<{ value: T }>(NAMES[command], body)
      return answer.value
    }
    return {
      ...(await drivenPhone(ask, url)),
      browser: `Firefox ${capabilities.browserVersion}`,
      async touch(path, ms) {
        await send('Marionette:SetContext', { value: 'chrome' })
        await ask('execute/async', { script: TOUCH, args: [path, ms] })
        await send('Marionette:SetContext', { value: 'content' })
      },
      close: () => workshop.close(),
    }
  },
}

/** Firefox records no voice on a machine that can't play sounds: this takes them, and nobody hears them. */
function playSilently(workshop: Workshop): boolean {
  const binary = onPath('pulseaudio')
  if (!binary) return false
  const socket = `module-native-protocol-unix socket=${workshop.folder}/sound auth-anonymous=1`
  const modules = ['module-null-sink', socket].map((one) => `--load=${one}`)
  workshop.start(binary, ['-n', '--daemonize=no', '--use-pid-file=no', '--exit-idle-time=-1', ...modules])
  return true
}

type Answer = [type: 1, id: number, error: { message: string } | null, result: unknown]

/** Firefox takes and gives lists in JSON, each behind its length in bytes and a colon. It answers one after the other. */
function speak(socket: Socket) {
  let heard = Buffer.alloc(0)
  const waiting: ((answer: Answer) => void)[] = []
  socket.on('data', (data) => {
    heard = Buffer.concat([heard, data])
    for (;;) {
      const begin = heard.indexOf(':') + 1
      const end = begin + Number(heard.subarray(0, begin - 1))
      if (!begin || heard.length < end) return
      const message = JSON.parse(String(heard.subarray(begin, end)))
      heard = heard.subarray(end)
      // First it introduces itself.
      if (Array.isArray(message)) waiting.shift()?.(message as Answer)
    }
  })
  return async <T>(command: string, body: object): Promise<T> => {
    const message = JSON.stringify([0, 1, command, body])
    socket.write(`${Buffer.byteLength(message)}:${message}`)
    const [, , error, result] = await new Promise<Answer>((resolve) => waiting.push(resolve))
    if (error) throw new Error(`${command}: ${error.message}`)
    return result as T
  }
}

/** Runs in Firefox's own window: touches that are made in the page itself don't scroll it. */
const TOUCH = `
  const [path, ms, done] = arguments
  const { gBrowser, mozInnerScreenX, mozInnerScreenY, devicePixelRatio, windowUtils } = window
  const view = gBrowser.selectedBrowser.getBoundingClientRect()
  const put = (state, { x, y }) => {
    const at = [mozInnerScreenX + view.x + x, mozInnerScreenY + view.y + y]
    const [left, top] = at.map((px) => Math.round(px * devicePixelRatio))
    windowUtils.sendNativeTouchPoint(1, state, left, top, 1, 90)
  }
  const move = ([point, ...rest]) => {
    if (!point) return put(windowUtils.TOUCH_REMOVE, path.at(-1)), done()
    put(windowUtils.TOUCH_CONTACT, point)
    setTimeout(move, ms / path.length, rest)
  }
  move(path)`
