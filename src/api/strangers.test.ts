import { isDeepStrictEqual } from 'node:util'
import { orderQuery } from '@tests/orderQuery'
import { longId, server } from '@tests/server'
import { beforeEach, expect, it, vi } from 'vitest'
import { Apis } from './Apis'
import { Http } from './Http'
import { readJson } from './readJson'
import { writeJson } from './writeJson'

// The local server writes its answers in one way, operators' servers in many. Each record is read here from its own
// answer, changed in all the ways that may come.

const userId = '1001'
const page = { page: 1, size: 20 }

const warn = vi.spyOn(console, 'warn')
beforeEach(() => {
  warn.mockReset().mockImplementation(() => {})
  vi.spyOn(console, 'error').mockImplementation(() => {})
  Http.changeAuth(server.world.sessions.start(userId).token)
})

const sent = () => server.world.mall.orders.of(userId).find(({ status }) => status === 'SHIPPED')!.id
const meeting = () => ({
  meetingId: server.world.meetings.of(userId).find(({ left }) => left.summary)!.id,
  userId,
})

function cartLine() {
  const { goods, id: productId, venue } = server.world.mall.catalogue.get(longId(5001))!
  return { productId, productSkuId: goods.skus[0]!.id, exhibitionId: venue.id, quantity: 1 }
}

const price = () =>
  Apis.mallOrderInitOrder(orderQuery([cartLine()], server.world.addresses.defaultOf(userId)!.id))

/**
 * What is read, with the values that must be there and make sense: without them it would mean nothing, or cost money.
 */
const reads: [name: string, ask: () => Promise<unknown>, needed?: string[]][] = [
  ['the user', () => Apis.userInfoPerson(), ['id']],
  ['the member', () => Apis.userMemberInfoPerson()],
  ['the member’s rights', () => Apis.userMemberLevelVipInfo()],
  ['addresses', () => Apis.userAddressList()],
  ['regions', () => Apis.baseCommArea({ type: 1, id: 0 }), ['regionName']],
  ['cards', () => Apis.userBankCardList()],
  ['kinds of cards', () => Apis.userBankCardCodes(), ['code']],
  ['the balance', () => Apis.userBalanceDetailPage(page)],
  ['points', () => Apis.userIntegralList({ changeDirection: 'ALL' })],
  ['coupons', () => Apis.mallCouponAvailableList({ type: 0 })],
  ['dictionaries', () => Apis.dictInfoData()],
  ['the newest version', () => Apis.appVersionInfo()],
  ['the home page', () => Apis.mallHomePageInfo({ id: '999' })],
  ['a tab of the home page', () => Apis.mallHomePageInfo({ id: '400' })],
  ['categories', () => Apis.mallProductHomepageTopCategory({ showJingXuan: true })],
  ['products', () => Apis.mallProductPage(page)],
  ['a product', () => Apis.mallProductDetails({ id: longId(5001) })],
  ['its variants', () => Apis.mallProductGetSku({ id: longId(5001) })],
  ['a venue', () => Apis.mallExhibitionParkDetails({ exhibitionId: longId(1017) })],
  ['a ranking', () => Apis.mallCategorySalesRanking({ categoryId: '100' })],
  [
    'the cart',
    () => Apis.mallOrderInitCart([{ ...cartLine(), name: '', image: '', selected: true }]),
    [
      'totalPrice',
      ...['', '.productList', '.productList.quantity'].map((inside) => `exhibitionParkProductList${inside}`),
    ],
  ],
  [
    'a priced order',
    price,
    [
      'productPrice',
      'totalPostage',
      'totalPrice',
      'orderList',
      'orderList.orderItemList',
      'orderList.orderItemList.quantity',
    ],
  ],
  ['orders', () => Apis.orderInfoPage(page), ['list.status']],
  ['an order', () => Apis.orderInfoDetails({ id: sent() }), ['status', 'payAmount']],
  ['a parcel', () => Apis.orderInfoWaybillTrack({ orderId: sent() })],
  ['where it goes', () => Apis.orderInfoDeliveryAddress({ orderId: sent() })],
  ['refunds', () => Apis.afsInfoSearch(page)],
  ['reasons for them', () => Apis.afsInfoReasonList(), ['value']],
  ['ways to pay', () => Apis.paymentInfoChannels()],
  ['dramas', () => Apis.dramaInfoRank({ ...page, rankType: 1 }), ['id']],
  ['kinds of dramas', () => Apis.dramaInfoCategoryV1()],
  ['a person', () => Apis.imUserInfo({ userId: '1002' })],
  ['people', () => Apis.imUserSearch({ keyword: '13800000002' }), ['userID']],
  ['meetings', () => Apis.meetingRecordList({ userId })],
  [
    'a meeting',
    () => Apis.meetingInfo({ id: meeting().meetingId }),
    ['roomId', 'startTime', 'participants.userId'],
  ],
  ['recordings', () => Apis.meetingMyRecordings({ userId, ...page })],
  ['a summary', () => Apis.meetingSummary(meeting())],
  ['what was said', () => Apis.meetingTranscription(meeting())],
  ['conversations', () => Apis.agentSessions(page), ['records.sessionId']],
  ['memories', () => Apis.agentMemoryList()],
  ['skills', () => Apis.agentSkills()],
  ['the agent’s quota', () => Apis.agentQuota()],
]

/** What the local server answers. */
async function hear(ask: () => Promise<unknown>): Promise<unknown> {
  let data: unknown
  const undo = server.switches.change('/api', (one) => {
    data = one
    return one
  })
  await ask()
  undo()
  return readJson(writeJson(data, (one) => one ?? null))
}

/** Asks a server that answers this. */
async function read(ask: () => Promise<unknown>, data: unknown): Promise<unknown> {
  warn.mockClear()
  const answer = new Response(writeJson({ code: 1000, data }))
  vi.spyOn(globalThis, 'fetch').mockResolvedValueOnce(answer)
  return ask()
}

type Way = (string | number)[]

/** The way to each value of an answer; in a list to those of its first entry. */
function* waysIn(value: unknown, way: Way = []): Generator<[Way, unknown]> {
  if (way.length && typeof way.at(-1) === 'string') yield [way, value]
  if (Array.isArray(value)) return yield* waysIn(value[0], [...way, 0])
  for (const [key, inside] of Object.entries(Object(value)))
    if (typeof value === 'object') yield* waysIn(inside, [...way, key])
}

function changed(value: unknown, [key, ...rest]: Way, to: unknown): unknown {
  const copy = Array.isArray(value) ? [...value] : { ...Object(value) }
  copy[key!] = rest.length ? changed(copy[key!], rest, to) : to
  return copy
}

/** What was read, without the word on further pages. */
function entriesOf(read: unknown) {
  const { list = read, items = list } = Object(read)
  return items
}

const inTexts = (value: unknown): unknown =>
  readJson(writeJson(value, (one) => (typeof one === 'number' ? String(one) : one)))

/** What may stand where there is nothing of this kind. */
const nothings = (value: unknown): unknown[] => {
  if (Array.isArray(value)) return [undefined, {}, '']
  return typeof value === 'object' || typeof value === 'string' ? [undefined, [], ''] : [undefined, []]
}

/** What makes no sense in place of this value: a number that is none, a word that only newer versions know. */
function riddles(value: unknown): unknown[] {
  if (typeof value === 'number') return ['', '—']
  return /^[A-Z_]{3,}$/.test(String(value)) ? ['NEWER'] : []
}

it.each(reads)('reads %s whatever is missing or makes no sense', async (name, ask, needed = []) => {
  const told = await hear(ask)
  const usual = await read(ask, told)
  // Of an empty list nothing can be taken away: the seeds need some of it.
  expect(entriesOf(usual)).not.toEqual([])
  const refused = new Set<string>()
  for (const [way, value] of waysIn(told)) {
    const place = way.filter((key) => key !== 0).join('.')
    const put = async (to: unknown) => {
      const answer = await read(ask, changed(told, way, to)).catch(warn)
      // What can't be read is left out of a list, with a warning.
      if (warn.mock.calls.length) refused.add(place)
      return answer
    }
    const without = await put(null)
    for (const riddle of riddles(value)) await put(riddle)
    // Some values are kept as they come.
    if (refused.has(place) || name === 'dictionaries' || way.includes('extraParams')) continue
    for (const nothing of nothings(value)) expect.soft(await put(nothing), place).toEqual(without)
    if (!Array.isArray(value) || !value.length) continue
    const junk = typeof value[0] === 'object' ? [null, {}, '?'] : [null]
    const answer = await read(ask, changed(told, way, [...junk, ...value])).catch(() => null)
    if (!isDeepStrictEqual(entriesOf(answer), entriesOf(usual))) refused.add(place)
  }
  expect([...refused]).toEqual(needed)
  // Some servers write numbers as texts, to lose no decimal.
  if (name !== 'dictionaries') expect(await read(ask, inTexts(told))).toEqual(usual)
})

it('takes `null` for nothing where there may be nothing', async () => {
  const failed: string[] = []
  for (const [name, ask] of reads) await read(ask, null).catch(() => failed.push(name))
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
    'a meeting',
  ])
})

it('takes an address without an id for none', async () => {
  expect(await read(() => Apis.userAddressDefault(), { city: '' })).toBeNull()
})

it.each([
  [201, '{"code":0,"data":{"sessionId":"7"}}', { sessionId: '7' }],
  [200, '{"code":200,"data":{"sessionId":"7"}}', { sessionId: '7' }],
  [204, null, null],
])('takes what the agent’s own service answers: %i with %s', async (status, text, session) => {
  vi.spyOn(globalThis, 'fetch').mockResolvedValueOnce(new Response(text, { status }))
  expect(await Apis.agentSessionCreate()).toEqual(session)
})

it('doesn’t take a refusal of the agent’s for done, whatever its status', async () => {
  const answer = new Response('{"code":500,"message":"满了"}', { status: 201 })
  vi.spyOn(globalThis, 'fetch').mockResolvedValueOnce(answer)
  await expect(Apis.agentMemoryDelete('7')).rejects.toThrow('满了')
})
