/*
 * Sends the running server input that no ordinary client sends, over HTTP and over the messaging
 * socket, and checks both the refusal and that the server keeps serving afterwards. Limits are
 * tried from both sides: what is too large has to fail with its particular code, while large but
 * legitimate input still has to pass.
 */
import { imDevice } from '@tests/imDevice'
import { server } from '@tests/server'
import { expect, it } from 'vitest'
import { WebSocket } from 'ws'
import { Apis } from '@/api/Apis'
import { Http } from '@/api/Http'
import type { UserAddress } from '@/api/records/user/UserAddress'

// "constructor" is a name that every plain object inherits, so a lookup that doesn't check for own
// keys would find a function there.
it.each([
  ['/v3/staticmap?location=1e15,30', 400],
  ['/media/banner/constructor.svg', 404],
  ['/media/pay/constructor.svg', 404],
  ['/api/app/base/comm/param?key=constructor', 200],
])('answers %s and goes on', async (path, status) => {
  expect((await fetch(server.url + path)).status).toBe(status)
})

// The outcome '1001' is an error code here, not the user of the same number. A negative cursor
// fails the schema, so the link is cut before any call is answered.
it.each([
  [-5, 'closed'],
  [0, '1001'],
])(
  'ends a link with the cursor %i or refuses its nonsense, and touches no other',
  async (cursor, outcome) => {
    const phone = await imDevice()
    await phone.enter('1001')
    const { imToken: token } = server.world.sessions.start('1002')
    const socket = new WebSocket(`${server.url.replace('http', 'ws')}/api/ws/im`)
    const answer = new Promise((resolve) => {
      socket.once('close', () => resolve('closed'))
      socket.on('message', (text) => {
        const { id, code } = JSON.parse(String(text))
        if (id === 'call') resolve(code)
      })
    })
    socket.once('open', () => {
      socket.send(JSON.stringify({ op: 'auth', userID: '1002', token, platformID: 2, epoch: '', cursor }))
      // Sent without waiting for the answer to auth: the server takes frames in order, and the
      // user is set before this one is read.
      socket.send(JSON.stringify({ id: 'call', op: 'constructor' }))
    })
    expect(await answer).toBe(outcome)
    socket.terminate()
    // The phone linked before the bad frames came, so its answer shows that its own link still
    // works.
    expect(await phone.getUsersInfo(['1002'])).toHaveLength(1)
  },
)

it('refuses texts that are longer than anybody writes', async () => {
  const phone = await imDevice()
  await phone.enter('1004')
  const long = '长'.repeat(200_000)
  await expect(phone.addFriend({ toUserID: '1001', reqMsg: long })).rejects.toMatchObject({ code: '1001' })
  await expect(
    phone.createGroup({ groupInfo: { groupName: long, faceURL: '' }, memberUserIDs: [] }),
  ).rejects.toMatchObject({ code: '1001' })
  // Each family is 11 UTF-16 units, so these 20 visible signs have a length of 220 and must still
  // be accepted.
  await phone.addFriend({ toUserID: '1001', reqMsg: '👨‍👩‍👧‍👦'.repeat(20) })
})

it('takes no more than a request can need, except for files', async () => {
  Http.changeAuth(server.world.sessions.start('1001').token)
  const address = {
    contact: '小明',
    phone: '13800000001',
    province: '上海市',
    city: '',
    district: '',
    address: '',
  }
  const save = (length: number) =>
    Apis.userAddressAdd({ ...address, address: 'x'.repeat(length) } as UserAddress)
  // The larger body is turned away by its size with an HTTP status; the smaller one gets through
  // and is refused by the application's own code.
  await expect(save(2_000_000)).rejects.toMatchObject({ kind: 'status', code: 413 })
  await expect(save(100_000)).rejects.toMatchObject({ kind: 'refused', code: 1002 })
  const phone = await imDevice()
  await phone.enter('1001')
  const file = new File([new Uint8Array(2_000_000)], 'a.bin')
  expect(await phone.uploadFile(file)).toContain('/object/')
})

it('prices a cart of hundreds of lines with thousands of pieces at once', async () => {
  Http.changeAuth(server.world.sessions.start('1001').token)
  const offers = [...server.world.mall.catalogue.products]
  const lines = offers.flatMap(({ id, venue, goods }) =>
    goods.skus.map((sku) => ({
      productId: id,
      exhibitionId: venue.id,
      productSkuId: sku.id,
      quantity: 10_000,
      selected: true,
      name: '',
      image: '',
    })),
  )
  // The clock starts after the lines are built, so it measures the request alone: up to 300 lines,
  // or 3,000,000 pieces.
  const begin = performance.now()
  const cart = await Apis.mallOrderInitCart(lines.slice(0, 300))
  expect(cart.totalPrice).toBeGreaterThan(0)
  expect(performance.now() - begin).toBeLessThan(2000)
})
