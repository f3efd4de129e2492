import { orderQuery } from '@tests/orderQuery'
import { longId, server } from '@tests/server'
import { beforeEach, expect, it, vi } from 'vitest'
import { Apis } from './Apis'
import { Http } from './Http'

const userId = '1001'
const page = { page: 1, size: 20 }

const warn = vi.spyOn(console, 'warn')
beforeEach(() => {
  warn.mockReset().mockImplementation(() => {})
  Http.changeAuth(server.world.sessions.start(userId).token)
})

const sent = () => server.world.mall.orders.of(userId).find(({ status }) => status === 'SHIPPED')!.id

function cartLine() {
  const { goods, id: productId, venue } = server.world.mall.catalogue.get(longId(5001))!
  return { productId, productSkuId: goods.skus[0]!.id, exhibitionId: venue.id, quantity: 1 }
}

const price = () =>
  Apis.mallOrderInitOrder(orderQuery([cartLine()], server.world.addresses.defaultOf(userId)!.id))

/** What is read, with the fields without which it can't be. */
const reads: [name: string, ask: () => Promise<unknown>, needed?: string[]][] = [
  ['the user', () => Apis.userInfoPerson(), ['id']],
  ['the member', () => Apis.userMemberInfoPerson()],
  ['the member’s rights', () => Apis.userMemberLevelVipInfo()],
  ['addresses', () => Apis.userAddressList()],
  ['cards', () => Apis.userBankCardList()],
  ['the balance', () => Apis.userBalanceDetailPage(page)],
  ['points', () => Apis.userIntegralList({ changeDirection: 'ALL' })],
  ['coupons', () => Apis.mallCouponAvailableList({ type: 0 })],
  ['dictionaries', () => Apis.dictInfoData()],
  ['the newest version', () => Apis.appVersionInfo()],
  ['the home page', () => Apis.mallHomePageInfo({ id: '999' })],
  ['a tab of the home page', () => Apis.mallHomePageInfo({ id: '400' })],
  ['products', () => Apis.mallProductPage(page)],
  ['a product', () => Apis.mallProductDetails({ id: longId(5001) })],
  ['its variants', () => Apis.mallProductGetSku({ id: longId(5001) })],
  ['a venue', () => Apis.mallExhibitionParkDetails({ exhibitionId: longId(1017) })],
  ['a ranking', () => Apis.mallCategorySalesRanking({ categoryId: '100' })],
  ['the cart', () => Apis.mallOrderInitCart([{ ...cartLine(), name: '', image: '', selected: true }])],
  ['a priced order', price, ['productPrice', 'totalPostage', 'totalPrice', 'orderList']],
  ['orders', () => Apis.orderInfoPage(page), ['list.status', 'list.payAmount']],
  ['an order', () => Apis.orderInfoDetails({ id: sent() })],
  ['a parcel', () => Apis.orderInfoWaybillTrack({ orderId: sent() })],
  ['refunds', () => Apis.afsInfoSearch(page)],
  ['ways to pay', () => Apis.paymentInfoChannels()],
  ['dramas', () => Apis.dramaInfoRank({ ...page, rankType: 1 }), ['id']],
  ['a person', () => Apis.imUserInfo({ userId: '1002' })],
  ['meetings', () => Apis.meetingRecordList({ userId })],
  ['recordings', () => Apis.meetingMyRecordings({ userId, ...page })],
  ['conversations', () => Apis.agentSessions(page)],
  ['memories', () => Apis.agentMemoryList()],
  ['the agent’s quota', () => Apis.agentQuota()],
]

/** What the server has told, and what was read of it. */
async function hear(ask: () => Promise<unknown>) {
  let told: unknown
  const undo = server.switches.change('/api', (data) => {
    told = data
    return data
  })
  const read = await ask()
  undo()
  return { told, read }
}

type Way = (string | number)[]

/** The way to each field of an answer; in a list to those of its first entry. */
function* fieldsOf(value: unknown, way: Way = []): Generator<Way> {
  if (Array.isArray(value)) return yield* fieldsOf(value[0], [...way, 0])
  if (typeof value !== 'object' || !value) return
  for (const [key, inside] of Object.entries(value)) {
    yield [...way, key]
    yield* fieldsOf(inside, [...way, key])
  }
}

function without(value: unknown, [key, ...rest]: Way): unknown {
  const copy = Array.isArray(value) ? [...value] : { ...Object(value) }
  copy[key!] = rest.length ? without(copy[key!], rest) : null
  return copy
}

it.each(reads)('reads %s whatever another server leaves out', async (_, ask, needed = []) => {
  const { told, read } = await hear(ask)
  // Of an empty list nothing can be taken away: the seeds need some of it.
  const { list = read, items = list } = Object(read)
  expect(items).not.toEqual([])
  const missed = new Set<string>()
  for (const way of fieldsOf(told)) {
    const undo = server.switches.change('/api', (data) => without(data, way))
    await ask().catch((error) => warn(error))
    // What can't be read is left out of a list, with a warning.
    if (warn.mock.calls.length) missed.add(way.filter((key) => key !== 0).join('.'))
    warn.mockClear()
    undo()
  }
  expect([...missed]).toEqual(needed)
})

it('takes `null` for nothing where there may be nothing', async () => {
  server.switches.change('/api', () => null)
  const failed: string[] = []
  for (const [name, ask] of reads) await ask().catch(() => failed.push(name))
  expect(failed).toEqual([
    'the user',
    'dictionaries',
    'the newest version',
    'a product',
    'its variants',
    'a venue',
    'a priced order',
    'an order',
    'a person',
  ])
})

it('takes an address without an id for none', async () => {
  server.switches.change('/api/app/user/address/default', () => ({ city: '' }))
  expect(await Apis.userAddressDefault()).toBeNull()
})

it('takes what the agent’s own service answers: 201 with another code of success, or 204 with nothing', async () => {
  const answer = vi.spyOn(globalThis, 'fetch')
  answer.mockResolvedValueOnce(new Response('{"code":0,"data":{"sessionId":"7"}}', { status: 201 }))
  expect(await Apis.agentSessionCreate()).toEqual({ sessionId: '7' })
  answer.mockResolvedValueOnce(new Response(null, { status: 204 }))
  await Apis.agentMemoryDelete('7')
  answer.mockRestore()
})

const inTexts = (value: unknown): unknown =>
  JSON.parse(
    JSON.stringify(value, (_, one) => (/number|bigint/.test(typeof one) ? String(one) : one)) ?? 'null',
  )

// The values of dictionaries are compared as they come.
it.each(reads.filter(([name]) => name !== 'dictionaries'))(
  'reads %s the same from a server that writes numbers as texts',
  async (_, ask) => {
    const { told, read } = await hear(ask)
    server.switches.change('/api', () => inTexts(told))
    expect(await ask()).toEqual(read)
  },
)
