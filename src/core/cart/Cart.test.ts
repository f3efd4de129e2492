import { signIn } from '@tests/signIn'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { preferences } from '@/platform/preferences/preferences'
import { find } from '@/platform/registry'
import { secureStore } from '@/platform/secure_store/secureStore'
import { LoginSession } from '../session/LoginSession'
import { Cart } from './Cart'

const KEY = 'shopping_cart_param_list'
const tabs: Cart[] = []

beforeEach(() => signIn('1001'))
afterEach(() => {
  for (const tab of tabs.splice(0)) tab.onClose()
})

async function openTab() {
  const cart = new Cart()
  tabs.push(cart)
  cart.onInit()
  await vi.waitUntil(() => cart.revision)
  return cart
}

const line = (productSkuId: string, quantity = 1) => ({
  exhibitionId: '1',
  productId: '5001',
  productSkuId,
  name: '雨伞',
  image: '',
  quantity,
  selected: true,
})
const shown = (cart: Cart) => cart.lines.map(({ productSkuId, quantity }) => `${productSkuId}×${quantity}`)

it('is one for each person, and there again after a sign-out', async () => {
  const cart = await openTab()
  await cart.add(line('red', 2))
  await cart.add(line('blue'))
  await cart.add(line('red'))
  expect([shown(cart), cart.count]).toEqual([['red×3', 'blue×1'], 4])

  await find(LoginSession).signOut()
  expect(find(Cart).count).toBe(0)
  await signIn('1002')
  await vi.waitUntil(() => find(Cart).revision)
  expect(find(Cart).count).toBe(0)
  await find(Cart).add(line('green'))

  await signIn('1001')
  await vi.waitUntil(() => find(Cart).revision)
  expect(shown(find(Cart))).toEqual(['red×3', 'blue×1'])
})

it('loses to a payment as many pieces as were ticked and paid for, once', async () => {
  const [cart, other] = [await openTab(), await openTab()]
  for (const id of ['all', 'some', 'of some venue', 'left']) await cart.add(line(id, 3))
  await cart.add({ ...line('unticked'), selected: false })
  const itemList = [
    line('all', 3),
    line('some'),
    { ...line('of some venue', 2), exhibitionId: '' },
    { ...line('left'), exhibitionId: '2' },
    line('unticked'),
    line('not there'),
  ]
  await Promise.all([cart, cart, other].map((tab) => tab.removePaid([{ orderNo: 'A1', itemList }])))
  expect(shown(await openTab())).toEqual(['some×2', 'of some venue×1', 'left×3', 'unticked×1'])
})

it('loses what was paid though the device couldn’t be read, and though its owner has signed out', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  for (const id of ['red', 'blue', 'green']) await find(Cart).add(line(id))
  const failing = vi.spyOn(secureStore, 'read').mockRejectedValue(new Error('Connection lost'))
  const cart = await openTab()
  await cart.removePaid([{ orderNo: 'A1', itemList: [line('red')] }])
  failing.mockRestore()
  await find(LoginSession).signOut()
  await signIn('1002')
  await cart.removePaid([{ orderNo: 'A2', itemList: [line('blue')] }])
  await signIn('1001')
  await vi.waitUntil(() => find(Cart).revision)
  expect(shown(find(Cart))).toEqual(['green×1'])
})

it('loses what was paid at the next news of it, where the device hadn’t kept the change', async () => {
  const order = { orderNo: 'A1', itemList: [line('red')] }
  const cart = await openTab()
  await cart.add(line('red'))
  const kept = (await secureStore.read(KEY))!
  await cart.removePaid([order])
  await secureStore.write({ [KEY]: kept })
  const reloaded = await openTab()
  expect(shown(reloaded)).toEqual(['red×1'])
  await reloaded.removePaid([order])
  expect(shown(reloaded)).toEqual([])
})

it('reads what earlier versions have kept, and they read what it keeps', async () => {
  const former = { userId: '1001', initCartOrderParamList: [line('red', 3)], skuTotalCount: 3 }
  await secureStore.write({ [KEY]: JSON.stringify({ [KEY]: [former] }) })
  preferences.set('orders_out_of_cart', ['A1'])
  for (const orderNo of ['A1', 'A2', 'A1'])
    await (await openTab()).removePaid([{ orderNo, itemList: [line('red')] }])
  const { [KEY]: carts } = JSON.parse((await secureStore.read(KEY))!)
  expect(carts).toEqual([
    { ...former, initCartOrderParamList: [line('red', 2)], skuTotalCount: 2, paidOrders: ['A2', 'A1'] },
  ])
})

it('keeps the tick of a line that becomes one which is there already', async () => {
  const cart = await openTab()
  await cart.add({ ...line('red'), selected: false })
  await cart.add(line('blue', 2))
  await cart.replace(line('blue'), line('red', 2))
  expect(cart.lines).toMatchObject([{ productSkuId: 'red', quantity: 2, selected: true }])
})

it('loses nothing that the device couldn’t read at first', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  await (await openTab()).add(line('red', 2))
  const failing = vi.spyOn(secureStore, 'read').mockRejectedValue(new Error('Connection lost'))
  const cart = await openTab()
  await cart.add(line('blue'))
  await cart.add(line('red'))
  expect(shown(cart)).toEqual(['blue×1', 'red×1'])
  failing.mockRestore()
  await cart.add(line('green'))
  expect(shown(cart)).toEqual(['red×3', 'blue×1', 'green×1'])
  expect(shown(await openTab())).toEqual(shown(cart))
})

it('shows what was tapped last while the device is still writing the tap before', async () => {
  const cart = await openTab()
  await cart.add(line('red'))
  vi.spyOn(secureStore, 'write').mockImplementationOnce(async () => void cart.setQuantity(line('red'), 3))
  await cart.setQuantity(line('red'), 2)
  expect(shown(cart)).toEqual(['red×3'])
})

it('works without other tabs where the browser refuses to connect them', async () => {
  vi.stubGlobal('BroadcastChannel', function refuse() {
    throw new DOMException('The operation is insecure.', 'SecurityError')
  })
  const cart = await openTab()
  await cart.add(line('red'))
  expect(shown(cart)).toEqual(['red×1'])
  vi.unstubAllGlobals()
})

it('loses nothing that another tab of the browser has put in', async () => {
  const [first, second] = [await openTab(), await openTab()]
  await first.add(line('red'))
  await vi.waitUntil(() => second.count)
  await second.add(line('blue'))
  await vi.waitUntil(() => first.count === 2)
  await first.remove([line('red')])
  await vi.waitUntil(() => second.count === 1)
  expect([shown(first), shown(second)]).toEqual([['blue×1'], ['blue×1']])
})

it.each([
  ['no JSON', '{'],
  ['no carts', '[]'],
  [
    'a cart with a broken line',
    JSON.stringify({ [KEY]: [{ userId: '1001', initCartOrderParamList: [{}] }] }),
  ],
])('begins anew where the device holds %s', async (_, stored) => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  await secureStore.write({ [KEY]: stored })
  await (await openTab()).add(line('red'))
  expect(shown(await openTab())).toEqual(['red×1'])
})

it('loses nothing to what is added before it has been read', async () => {
  await (await openTab()).add(line('red'))
  const cart = new Cart()
  tabs.push(cart)
  cart.onInit()
  await cart.add(line('blue'))
  expect(shown(cart)).toEqual(['red×1', 'blue×1'])
})
