import { openPage } from '@tests/openPage'
import { signIn } from '@tests/signIn'
import { when } from '@tests/when'
import { expect, it, vi } from 'vitest'
import { Apis } from '@/api/Apis'
import { loadApplets } from '@/core/applets/loadApplets'
import { openQrScanner } from '@/core/codes/openQrScanner'
import { AgentIndexController } from '@/modules/agent/home/AgentIndexController'
import { RefundDetailController } from '@/modules/order/refund_detail/RefundDetailController'
import { addToCart } from '@/modules/product/purchase/addToCart'
import { DeliveryAddress } from '@/modules/product/purchase/DeliveryAddress'
import { nav } from '@/platform/navigation'

/** Each opens a page and gives what somebody taps there. */
const pages = {
  async conversation() {
    const agent = await openPage(AgentIndexController, '/agent/index')
    return () => agent.startChat()
  },
  async 'delivery company'() {
    const refund = await openPage(RefundDetailController, '/order/refund_detail', { afsId: '1' })
    return () => refund.chooseCompany()
  },
  async 'missing address'() {
    void nav.to('/shopping_cart')
    return () => new DeliveryAddress().require()
  },
  async 'purchase sheet'() {
    const [product] = (await Apis.mallProductPage({ page: 1, size: 1 })).list
    void nav.to('/product/search')
    return () => addToCart(product!.id)
  },
  async 'mini-program'() {
    void nav.to('/user/address')
    return async () => (await loadApplets())?.reopen('shop')
  },
  async scanner() {
    vi.stubGlobal('navigator', { mediaDevices: { enumerateDevices: async () => [{ kind: 'videoinput' }] } })
    void nav.to('/user/address')
    return () => openQrScanner()
  },
}

it.each(Object.entries(pages))(
  'opens no %s over the page to which somebody has gone back',
  async (_, open) => {
    await signIn('1004')
    const tap = await open()
    await when(() => nav.stack.length === 2)
    let isOver = false
    void tap().finally(() => {
      isOver = true
    })
    nav.back()
    await vi.waitUntil(() => isOver || nav.stack.length > 1)
    expect(nav.stack.map(({ name }) => name)).toEqual(['/'])
  },
)
