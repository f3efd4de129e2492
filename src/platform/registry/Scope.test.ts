import { autorun } from 'mobx'
import { expect, it, vi } from 'vitest'
import { Account } from './Account'
import { find, put } from './lives'
import { Scope } from './Scope'

class Session {
  user = 'none'
}
class Cart {
  readonly session = find(Session)
  onInit = vi.fn()
  onReady = vi.fn()
  onClose = vi.fn()
}

it('finds a page’s own objects first, then the process’s, never another page’s', () => {
  const process = new Scope('process')
  process.lazyPut(Session)
  const [first, second] = [new Scope('first', process), new Scope('second', process)]
  first.lazyPut(Cart)
  second.lazyPut(Cart)

  expect(first.find(Cart)).not.toBe(second.find(Cart))
  expect(first.find(Cart).session).toBe(second.find(Cart).session)
  expect(process.has(Cart)).toBe(false)
  expect(() => process.find(Cart)).toThrow('Cart is not registered')
})

it('runs each hook once, closes in reverse order, and lets a service of the process see no page', () => {
  const process = new Scope('process')
  const page = new Scope('page', process)
  const order: string[] = []
  class Below {
    onClose = () => void order.push('below')
  }
  class Above {
    readonly below = find(Below)
    onClose = () => void order.push('above')
  }
  page.lazyPut(Below)
  page.lazyPut(Above)
  page.find(Above)
  process.lazyPut(Cart)
  expect(() => page.find(Cart)).toThrow('Session is not registered')
  process.lazyPut(Session)
  const cart = page.find(Cart)
  expect(cart.onInit).toHaveBeenCalledOnce()

  page.ready()
  page.close()
  page.close()
  expect(order).toEqual(['above', 'below'])
  expect(cart.onClose).not.toHaveBeenCalled()
})

it('lets a controller register for its own page while it is made', () => {
  const page = new Scope('page')
  class Parent {
    readonly session = put(Session, new Session())
  }
  page.lazyPut(Parent)
  const parent = page.find(Parent)
  expect(page.find(Session)).toBe(parent.session)
})

it('still answers the views of a page that is leaving, but starts nothing for them', () => {
  const page = new Scope('page')
  page.lazyPut(Session)
  page.lazyPut(Cart)
  const session = page.find(Session)
  page.close()
  expect(page.find(Session)).toBe(session)
  expect(page.find(Cart).onInit).not.toHaveBeenCalled()
})

it('makes an account’s objects anew for each person, and lets who looks on know', () => {
  const process = new Scope('process')
  process.lazyPut(Session)
  const account = new Account(process)
  account.lazyPut(Cart)
  const page = new Scope('page', account)
  const seen: Cart[] = []
  const stop = autorun(() => void seen.push(page.find(Cart)))
  account.change('1001')
  account.change('1001')
  account.change('')
  expect(new Set(seen).size).toBe(3)
  expect(seen.map(({ onClose }) => onClose.mock.calls.length)).toEqual([1, 1, 0])
  expect(seen[0]!.session).toBe(seen[2]!.session)
  stop()
})
