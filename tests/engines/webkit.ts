import { execFileSync } from 'node:child_process'
import { join } from 'node:path'
import { createInterface } from 'node:readline'
import { onPath } from '../../scripts/findChromium.mjs'
import type { Engine, Point } from './Phone'
import { type Ask, drivenPhone, untilUp, Workshop } from './WebDriver'

/** What Safari has, and the small browser that comes with this engine leaves out unless it is told. */
const FEATURES = '+FileSystem,+AccessHandle,+FileSystemWritableStream,+StorageAPI,+StorageAPIEstimate'
const BROWSER = '/usr/lib/x86_64-linux-gnu/webkit2gtk-4.1/MiniBrowser'

/** Windows that are driven are private ones: they lack what Safari refuses to those. */
export const webkit: Engine = {
  name: 'WebKit',
  find: () => [onPath('WebKitWebDriver')].filter((binary) => binary !== undefined),
  howToGet: 'apt-get install webkit2gtk-driver xvfb locales gstreamer1.0-libav; it is the engine of iPhones',
  async start(binary, url) {
    const workshop = new Workshop()
    // It has no mode without a window: a screen that nobody sees takes it. It says its number once it stands.
    const screen = workshop.start('Xvfb', ['-displayfd', '1', '-screen', '0', '800x1200x24'], {
      stdio: ['ignore', 'pipe', 'ignore'],
    })
    // It speaks the system's language, which has to be there.
    execFileSync('localedef', ['-i', 'zh_CN', '-f', 'UTF-8', join(workshop.folder, 'zh_CN.UTF-8')])
    const env = {
      ...process.env,
      DISPLAY: `:${await firstLine(screen.stdout!)}`,
      LANG: 'zh_CN.UTF-8',
      LOCPATH: workshop.folder,
      WEBKIT_DISABLE_SANDBOX_THIS_IS_DANGEROUS: '1',
    }
    const port = 20_000 + (process.pid % 10_000)
    workshop.start(binary, [`--port=${port}`], { env })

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
    const { sessionId, capabilities } = await untilUp(() =>
      send<{ sessionId: string; capabilities: { browserVersion: string } }>('POST', '', wanted),
    )
    const ask: Ask = (command, body) => send(body ? 'POST' : 'GET', `/${sessionId}/${command}`, body)
    return {
      ...(await drivenPhone(ask, url)),
      browser: `WebKit ${capabilities.browserVersion}`,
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
        const mouse = { type: 'pointer', id: 'mouse', parameters: { pointerType: 'mouse' }, actions }
        await ask('actions', { actions: [mouse] })
      },
      async close() {
        await send('DELETE', `/${sessionId}`)
        await workshop.close()
      },
    }
  },
}

async function firstLine(output: NodeJS.ReadableStream): Promise<string> {
  for await (const line of createInterface(output)) return line
  throw new Error('Xvfb has ended')
}
