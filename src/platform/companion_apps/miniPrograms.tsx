import * as z from 'zod/mini'
import { settings } from '@/settings'
import { nav, type OpenPage } from '../navigation'
import type { AppletInfo } from './AppletInfo'
import { MiniProgramView } from './MiniProgramView'

/** Something that a mini-program can have the application do. */
type Operation = (params: unknown) => Promise<object>

/** What the container asks the application. */
interface AppletHandler {
  getUserInfo(): object
  getPhoneNumber(): object
  /** The person wants to pass the mini-program on. */
  forward(applet: AppletInfo): void
}

const Call = z.object({
  type: z.literal('call'),
  id: z.int(),
  name: z.string(),
  params: z.optional(z.unknown()),
})

interface Start {
  appId: string
  path?: string
  query?: string
}

/** The container of mini-programs: each is a page of its store, which reaches us only through the operations given. */
class MiniPrograms {
  /** The store's address, which ends with a slash. */
  private store?: URL
  private handler?: AppletHandler
  private readonly operations = new Map<string, Operation>()
  /** The mini-programs that are open, the latest last. */
  private running: { appId: string; entry: OpenPage }[] = []

  /** `server`: where mini-programs are published. */
  start(server: string) {
    const store = new URL(server, settings.companionUrl)
    if (!/^https?:$/.test(store.protocol)) throw new Error(`No mini-programs at ${store.protocol}`)
    store.pathname = `${store.pathname.replace(/\/$/, '')}/`
    this.store = store
  }

  setHandler(handler: AppletHandler) {
    this.handler = handler
  }

  offer(name: string, operation: Operation) {
    this.operations.set(name, operation)
  }

  get current(): string | undefined {
    return this.running.at(-1)?.appId
  }

  /** Opens a mini-program. Resolves as soon as its page begins to load. */
  open({ appId, path = '', query = '' }: Start) {
    const { store } = this
    if (!store) throw new Error('The container has not been started')
    // An id may come from a message: an empty id, "." and ".." would lead out of the store's folder.
    if (/^\.{0,2}$/.test(appId)) throw new Error('No mini-program has such an id')
    this.close(appId)
    const address = new URL(encodeURIComponent(appId), store)
    address.search = String(new URLSearchParams({ path, query }))
    const closed = nav.show<void>(
      (close) => (
        <MiniProgramView
          address={address.href}
          store={store.href}
          onMessage={(message, answer) => this.call(message, answer)}
          onForward={(applet) => this.handler?.forward(applet)}
          onClose={() => close()}
        />
      ),
      { kind: 'screen' },
    )
    const running = { appId, entry: nav.top! }
    this.running.push(running)
    closed.then(() => {
      this.running = this.running.filter((other) => other !== running)
    })
  }

  /** Opens what a scanned code names: an address of our store. */
  openByQrCode(text: string) {
    const { store } = this
    const address = new URL(text)
    if (address.origin !== store?.origin || !address.pathname.startsWith(store.pathname))
      throw new Error('The code names no mini-program of our store')
    const { path, query } = Object.fromEntries(address.searchParams)
    this.open({ appId: decodeURIComponent(address.pathname.slice(store.pathname.length)), path, query })
  }

  close(appId: string) {
    for (const { entry } of this.running.filter((applet) => applet.appId === appId)) entry.close()
  }

  closeAll() {
    for (const { entry } of [...this.running]) entry.close()
  }

  private async call(message: unknown, answer: (data: unknown) => void) {
    const { success, data } = z.safeParse(Call, message)
    if (!success) return
    const { id, name, params } = data
    try {
      answer({ id, result: await this.run(name, params) })
    } catch (error) {
      console.warn(`Mini-program call ${name}:`, error)
      answer({ id, error: '操作失败' })
    }
  }

  private run(name: string, params: unknown) {
    if (name === 'getUserInfo') return this.handler?.getUserInfo()
    if (name === 'getPhoneNumber') return this.handler?.getPhoneNumber()
    const operation = this.operations.get(name)
    if (!operation) throw new Error('There is no such operation')
    return operation(params)
  }
}

export const miniPrograms = new MiniPrograms()
