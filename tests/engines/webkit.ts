import { execFileSync, spawn } from 'node:child_process'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { createInterface } from 'node:readline'
import { onPath } from '../../scripts/findChromium.mjs'
import { type Engine, type Point, SCREEN } from './Phone'

/** What Safari has, and the small browser that comes with this engine leaves out unless it is told. */
const FEATURES = '+FileSystem,+AccessHandle,+FileSystemWritableStream,+StorageAPI,+StorageAPIEstimate'
const BROWSER = '/usr/lib/x86_64-linux-gnu/webkit2gtk-4.1/MiniBrowser'

/** Windows that are driven are private ones: they lack what Safari refuses to those. */
export const webkit: Engine = {
  name: 'WebKit',
  find: () => [onPath('WebKitWebDriver')].filter((binary) => binary !== undefined),
  howToGet: 'apt-get install webkit2gtk-driver xvfb locales gstreamer1.0-libav; it is the engine of iPhones',
  async start(binary, url) {
    // It has no mode without a window: a screen that nobody sees takes it. It says its number once it stands.
    const screen = spawn('Xvfb', ['-displayfd', '1', '-screen', '0', '800x1200x24'], {
      stdio: ['ignore', 'pipe', 'ignore'],
    })
    const display = `:${await firstLine(screen.stdout)}`
    // It speaks the system's language, which has to be there.
    const languages = mkdtempSync(join(tmpdir(), 'languages-'))
    execFileSync('localedef', ['-i', 'zh_CN', '-f', 'UTF-8', join(languages, 'zh_CN.UTF-8')])
    const port = 20_000 + (process.pid % 10_000)
    const env = {
      ...process.env,
      DISPLAY: display,
      LANG: 'zh_CN.UTF-8',
      LOCPATH: languages,
      WEBKIT_DISABLE_SANDBOX_THIS_IS_DANGEROUS: '1',
    }
    const driver = spawn(binary, [`--port=${port}`], { env, stdio: 'ignore' })

    const send = async <T>(method: 'GET' | 'POST' | 'DELETE', path: string, body?: object): Promise<T> => {
      const answer = await fetch(`http://127.0.0.1:${port}/session${path}`, {
        method,
        body: body && JSON.stringify(body),
      })
      const { value } = (await answer.json()) as { value: T & { error?: string; message: string } }
      if (value?.error) throw new Error(`${value.error}: ${value.message}`)
      return value
    }
    const options = {
      binary: BROWSER,
      args: ['--automation', '--enable-mock-capture-devices=true', `--features=${FEATURES}`],
    }
    const wanted = { capabilities: { alwaysMatch: { 'webkitgtk:browserOptions': options } } }
    const start = () =>
      send<{ sessionId: string; capabilities: { browserVersion: string } }>('POST', '', wanted)
    const { sessionId, capabilities } = await untilUp(start)
    const session = `/${sessionId}`
    const setSize = (size: object) => send('POST', `${session}/window/rect`, size)
    await setSize(SCREEN)
    // Its window has bars, and can't be as narrow as a phone: it becomes as high as a phone of its width.
    const [width, height] = await send<[number, number]>('POST', `${session}/execute/sync`, {
      script: 'return [innerWidth, innerHeight]',
      args: [],
    })
    const phoneHeight = Math.round((width * SCREEN.height) / SCREEN.width)
    await setSize({ width, height: SCREEN.height + phoneHeight - height })
    const act = (source: object) => send('POST', `${session}/actions`, { actions: [source] })
    return {
      browser: `WebKit ${capabilities.browserVersion}`,
      open: (address) => send('POST', `${session}/url`, { url: new URL(address, url).href }),
      async run(script) {
        const [value, error] = await send<[unknown, string?]>('POST', `${session}/execute/async`, {
          script: `const done = arguments[0]; Promise.resolve(${script}).then((value) => done([value]), (error) => done([null, String(error)]))`,
          args: [],
        })
        if (error) throw new Error(error)
        return value
      },
      // It knows no touches, only a mouse.
      async touch(path, ms) {
        const move = ({ x, y }: Point, duration: number) => ({
          type: 'pointerMove',
          x: Math.round(x),
          y: Math.round(y),
          duration,
        })
        const [from, ...way] = path
        const moves = way.length
          ? way.map((point) => move(point, Math.round(ms / way.length)))
          : [{ type: 'pause', duration: ms }]
        const actions = [
          move(from!, 0),
          { type: 'pointerDown', button: 0 },
          ...moves,
          { type: 'pointerUp', button: 0 },
        ]
        await act({ type: 'pointer', id: 'mouse', parameters: { pointerType: 'mouse' }, actions })
      },
      async type(text) {
        const actions = [...text].flatMap((value) => ['keyDown', 'keyUp'].map((type) => ({ type, value })))
        await act({ type: 'key', id: 'keyboard', actions })
      },
      picture: () => send('GET', `${session}/screenshot`),
      async close() {
        await send('DELETE', session)
        for (const process of [driver, screen]) process.kill()
        rmSync(languages, { recursive: true })
      },
    }
  },
}

async function firstLine(output: NodeJS.ReadableStream): Promise<string> {
  for await (const line of createInterface(output)) return line
  throw new Error('Xvfb has ended')
}

/** The driver needs a moment until it listens. */
async function untilUp<T>(act: () => Promise<T>, tries = 20): Promise<T> {
  try {
    return await act()
  } catch (error) {
    if (!tries || !(error instanceof TypeError)) throw error
    await new Promise((resolve) => setTimeout(resolve, 200))
    return untilUp(act, tries - 1)
  }
}
