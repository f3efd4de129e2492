import { type ChildProcess, type SpawnOptions, spawn } from 'node:child_process'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { type Phone, SCREEN } from './Phone'

/** A command of WebDriver, the language in which browsers are driven, by the end of its address. */
export type Command = 'url' | 'execute/async' | 'actions' | 'screenshot' | 'window/rect'
export type Ask = <T>(command: Command, body?: object) => Promise<T>

/** All that a driven browser does in the same way as any other one. Addresses begin with this `url`. */
export async function drivenPhone(ask: Ask, url: string) {
  const run: Phone['run'] = async (script) => {
    const [value, error] = await ask<[unknown, string?]>('execute/async', {
      script: `const done = arguments[0]; Promise.resolve(${script}).then((value) => done([value]), (error) => done([null, String(error)]))`,
      args: [],
    })
    if (error) throw new Error(error)
    return value
  }
  const setSize = (size: object) => ask('window/rect', size)
  await setSize(SCREEN)
  // Windows have bars, and can't be as narrow as a phone: this one becomes as high as a phone of its width.
  const [width, height] = (await run('[innerWidth, innerHeight]')) as [number, number]
  const phoneHeight = Math.round((width * SCREEN.height) / SCREEN.width)
  await setSize({ width, height: SCREEN.height + phoneHeight - height })
  return {
    run,
    open: (address: string) => ask<void>('url', { url: new URL(address, url).href }),
    async type(text: string) {
      const actions = [...text].flatMap((value) => ['keyDown', 'keyUp'].map((type) => ({ type, value })))
      await ask('actions', { actions: [{ type: 'key', id: 'keyboard', actions }] })
    },
    picture: () => ask<string>('screenshot'),
  }
}

/** Programs and a folder that end with the phone, or with this process if it ends before. */
export class Workshop {
  readonly folder = mkdtempSync(join(tmpdir(), 'phone-'))
  private readonly programs: ChildProcess[] = []
  private readonly end = () => {
    for (const program of this.programs) program.kill('SIGKILL')
    rmSync(this.folder, { recursive: true, force: true, maxRetries: 5 })
  }

  constructor() {
    process.once('exit', this.end)
  }

  start(program: string, args: string[], options: SpawnOptions = {}): ChildProcess {
    const started = spawn(program, args, { stdio: 'ignore', ...options })
    this.programs.push(started)
    return started
  }

  async close() {
    const ended = this.programs.map((program) => new Promise((resolve) => program.once('exit', resolve)))
    for (const program of this.programs) program.kill()
    await Promise.all(ended)
    process.off('exit', this.end)
    this.end()
  }
}

/** Programs need a moment until they listen. */
export async function untilUp<T>(act: () => T, tries = 100): Promise<Awaited<T>> {
  try {
    return await act()
  } catch (error) {
    if (!tries) throw error
    await new Promise((resolve) => setTimeout(resolve, 200))
    return untilUp(act, tries - 1)
  }
}
