import { Apis } from '@/api/Apis'
import { LoginSession } from '@/core/session/LoginSession'
import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { DeliveryAddress } from './DeliveryAddress'
import { Purchase, type PurchaseOptions } from './Purchase'
import { PurchaseSheet } from './PurchaseSheet'

/** The one way to buy a product: a sheet to choose size, colour and number of pieces. */
export const PurchaseDialog = {
  /**
   * Adds to the cart unless told otherwise: `PurchaseDialog.show(product.id)`. Tells the user where the product
   * can't be bought, and has him sign in first. Ends when the sheet has closed or isn't shown.
   */
  async show(productId: string, options: PurchaseOptions = {}): Promise<void> {
    const { top } = nav
    const { delivery = new DeliveryAddress() } = options
    if (options.skuAddCartPayStatus === 'pay') nav.preload('/order/confirm')
    const wantsAddress = find(LoginSession).isLoggedIn && !delivery.value
    const [skuData] = await Promise.all([
      Apis.mallProductGetSku({ id: productId }),
      wantsAddress && delivery.load(),
    ])
    const service = new Purchase(skuData, options, delivery)
    // The user may have gone elsewhere meanwhile.
    if (nav.top !== top || !(await service.mayOpen()) || nav.top !== top) return
    const isConfirmed = await nav.show<boolean>(
      (close) => <PurchaseSheet service={service} onClose={close} />,
      { kind: 'sheet' },
    )
    if (isConfirmed) void service.toPay()
  },
}
