import { observable } from 'mobx'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import * as z from 'zod/mini'
import { account, lazyPut, useController } from '../registry'
import { Navigator } from './Navigator'
import { definePage, route } from './routes'

class Controller {
  readonly onClose = vi.fn()
}
const controllers: Controller[] = []
const page = () =>
  route(async () => ({
    default: definePage({
      bind: () => lazyPut(Controller, () => controllers[controllers.push(new Controller()) - 1]!),
      view: () => void useController(Controller),
    }),
  }))

const routes = {
  '/': page(),
  '/login': page(),
  '/cart': { ...page(), address: { parse: (query: unknown) => query } },
  '/chat': { ...page(), duplicates: true },
  '/call': { ...page(), staysInFront: true },
  '/address': { ...page(), isPersonal: true },
  '/address/edit': { ...page(), isPersonal: true },
}

/** The real table knows other names: here pages are opened by text. */
let nav: Navigator & {
  to(name: string, args?: unknown): Promise<unknown>
  offUntil: (below: string, name: string) => Promise<unknown>
}
const names = () => nav.stack.map((entry) => entry.name)

beforeEach(() => {
  nav = new Navigator() as typeof nav
  nav.configure({ routes, home: '/' })
  nav.restore([{ name: '/' }])
})

it('answers with the result of the page that closes, and undefined when it is left', async () => {
  const signedIn = nav.to('/login')
  nav.back(true)
  expect(await signedIn).toBe(true)

  const left = nav.to('/login')
  nav.userBack()
  expect(await left).toBeUndefined()
  expect(names()).toEqual(['/'])
})

it('leaves a call in front, whatever was still on its way, until it ends', async () => {
  const ways: [act: () => unknown, below: string[]][] = [
    [() => nav.to('/login'), ['/', '/cart', '/login']],
    [() => nav.offUntil('/', '/chat'), ['/', '/chat']],
    [() => nav.backTo('/'), ['/']],
    [() => nav.offAll('/login'), ['/login']],
  ]
  for (const [act, below] of ways) {
    nav.restore([{ name: '/' }, { name: '/cart' }])
    const call = nav.to('/call')
    act()
    expect(names()).toEqual([...below, '/call'])
    nav.back('over')
    expect([await call, names()]).toEqual(['over', below])
  }
  nav.restore([{ name: '/call' }])
  nav.back()
  expect(names()).toEqual(['/'])
})

it('opens a page once for two quick taps, and chats over chats', () => {
  nav.to('/cart')
  nav.to('/cart')
  nav.to('/chat')
  nav.to('/chat')
  expect(names()).toEqual(['/', '/cart', '/chat', '/chat'])
  nav.offUntil('/', '/chat')
  expect(names()).toEqual(['/', '/chat'])
})

it('closes the dialogs of a page with it, and the page that asked although another lies over it', async () => {
  nav.to('/login')
  const login = nav.top!
  const choice = nav.show<string>(() => null)
  nav.to('/cart')
  login.close()
  expect(await choice).toBeUndefined()
  expect(names()).toEqual(['/', '/cart'])
})

it('takes the back key for a page that is just closing by itself, not for the one below', async () => {
  nav.to('/cart')
  nav.to('/login')
  nav.top!.closeItself()
  expect([nav.userBack(), names()]).toEqual([false, ['/', '/cart']])
  await vi.waitUntil(() => nav.drawn.length === 2)
  expect([nav.userBack(), names()]).toEqual([true, ['/']])
})

it('keeps a page that refuses the back key or is busy, closes dialogs first, and goes home from the last page', async () => {
  nav.to('/cart')
  const release = nav.top!.guardBack(() => false)
  nav.show(() => null)
  expect(nav.userBack()).toBe(true)
  expect(nav.userBack()).toBe(false)
  expect(names()).toEqual(['/', '/cart'])
  release()
  await nav.top!.occupy(async () => expect(nav.userBack()).toBe(false))
  expect(nav.userBack()).toBe(true)

  nav.restore([{ name: '/login' }])
  nav.back(true)
  expect(names()).toEqual(['/'])
})

it('gives each page its own controllers and closes them with it', async () => {
  nav.to('/chat')
  const first = nav.top!
  await first.content!.load()
  nav.to('/chat')
  const second = nav.top!
  await second.content!.load()
  const [one, other] = [first, second].map((entry) => entry.scope.find(Controller))
  expect(one).not.toBe(other)
  second.close()
  expect([one!.onClose, other!.onClose].map((hook) => hook.mock.calls.length)).toEqual([0, 1])
})

it('puts back what a page has kept, and nothing that a page of an older version wrote', () => {
  const schema = z.object({ name: z.string(), sizes: z.array(z.string()) })
  class Form {
    @observable accessor name = ''
    @observable accessor sizes: string[] | null = null
    @observable accessor code = ''
  }
  nav.to('/cart')
  const form = new Form()
  expect(nav.top!.keep(form, schema)).toBe(false)
  form.name = '雨伞'
  expect(nav.top!.kept).toBeUndefined()
  form.sizes = ['大']
  form.sizes.push('小')
  form.code = '123456'
  const { kept } = nav.top!
  expect(structuredClone(kept)).toEqual({ name: '雨伞', sizes: ['大', '小'] })

  const back = new Form()
  nav.restore([{ name: '/' }, { name: '/cart', kept }])
  expect(nav.top!.keep(back, schema)).toBe(true)
  expect(back).toMatchObject({ name: '雨伞', sizes: ['大', '小'], code: '' })
  nav.restore([{ name: '/cart', kept: { name: 1 } }])
  expect(nav.top!.keep(back, schema)).toBe(false)
})

it('lets a page hear the answer of the one over it, also when a reload lay between', () => {
  nav.restore([{ name: '/' }, { name: '/cart' }, { name: '/login' }])
  const answers: unknown[] = []
  nav.stack[1]!.onAnswer('/login' as never, (answer) => answers.push(answer))
  nav.userBack()
  nav.to('/login')
  nav.back(true)
  expect(answers).toEqual([true])
})

describe('a page of the user’s own', () => {
  const admit = vi.fn<() => Promise<boolean>>()
  const signIn = (person: string) => {
    account.change(person)
    nav.reopenPersonal()
  }
  const signOut = (hasLeft = false) => {
    nav.closePersonal({ hasLeft })
    account.change('')
  }
  beforeEach(() => {
    account.change('')
    nav.configure({ routes, home: '/', admit })
    admit.mockReset().mockResolvedValue(false)
  })
  afterEach(() => account.change(''))

  it('opens for nobody who isn’t signed in, and for a tap while the login is being restored', async () => {
    await nav.to('/address')
    expect(names()).toEqual(['/'])
    let restore = (_isIn: boolean) => {}
    const restored = new Promise<boolean>((resolve) => {
      restore = resolve
    })
    admit.mockReturnValue(restored)
    const taps = [nav.to('/address'), nav.to('/address/edit')]
    signIn('ming')
    restore(true)
    await taps[1]
    expect(names()).toEqual(['/', '/address'])
    expect(admit).toHaveBeenCalledTimes(3)
  })

  it('closes with a login that ends by itself, and comes back for its user alone, as they left it', () => {
    signIn('ming')
    nav.to('/address', { id: '1' })
    nav.to('/cart')
    nav.to('/address/edit')
    nav.top!.kept = { street: '外滩1号' }
    nav.show(() => null)
    signOut()
    nav.to('/login')
    expect(names()).toEqual(['/', '/cart', '/login'])

    signIn('hong')
    expect(names()).toEqual(['/', '/cart', '/login'])
    nav.to('/address')
    signOut(true)
    signIn('ming')
    expect(names()).toEqual(['/', '/address', '/cart', '/address/edit', '/login'])
    expect(nav.stack[1]!.args).toEqual({ id: '1' })
    expect(nav.stack[3]!.kept).toEqual({ street: '外滩1号' })

    signOut(true)
    signIn('hong')
    signIn('ming')
    expect(names()).toEqual(['/', '/cart', '/login'])
  })

  it('comes back after a reload for whom it was written down', async () => {
    signIn('hong')
    nav.restore([{ name: '/' }, { name: '/address', person: 'ming' }, { name: '/cart', person: 'ming' }])
    expect(names()).toEqual(['/', '/cart'])
    expect(admit).not.toHaveBeenCalled()
    signIn('ming')
    expect(names()).toEqual(['/', '/address', '/cart'])

    // Named by an address it belongs to whoever signs in for it.
    account.change('')
    nav.restore([{ name: '/' }, { name: '/address' }])
    expect(names()).toEqual(['/'])
    expect(admit).toHaveBeenCalledOnce()
    signIn('hong')
    expect(names()).toEqual(['/', '/address'])
  })
})

it('opens by a name from outside only what has an address', () => {
  expect(nav.openByText('/cart', { id: 5, from: null })).toBe(true)
  expect(nav.top!.args).toEqual({ id: 5 })
  expect(nav.openByText('toString', {})).toBe(false)
  expect(nav.openByText('/chat', {})).toBe(false)
  expect(names()).toEqual(['/', '/cart'])
})

it.each([
  ['https://shop.example/cart', true],
  ['https://shop.example/cart?from=a%20friend', true],
  ['https://shop.example/chat', false],
  ['https://shop.example/', false],
  ['https://shop.example/%', false],
  ['https://shop.example.org/cart', false],
])('knows whether %s is a page of its own', (link, isOwn) => {
  vi.stubGlobal('location', { origin: 'https://shop.example' })
  expect(nav.openLink(link)).toBe(isOwn)
  expect(names()).toEqual(isOwn ? ['/', '/cart'] : ['/'])
})

it('gives the back key to what holds it, also on the bottom page', () => {
  const page = nav.top!
  const closeMenu = vi.fn(() => release())
  const release = nav.holdBack(closeMenu, page)
  void nav.to('/cart')
  expect(nav.userBack()).toBe(true)
  expect(names()).toEqual(['/'])
  expect(nav.userBack()).toBe(true)
  expect(closeMenu).toHaveBeenCalledOnce()
  expect(nav.holds).toEqual([])
})
