import { Apis } from '@/api/Apis'
import { LoginSession } from '@/core/session/LoginSession'
import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { DeliveryAddress } from './DeliveryAddress'
import { Purchase, type PurchaseOptions } from './Purchase'
import { PurchaseSheet } from './PurchaseSheet'

/** The sheet in which every purchase begins: the user chooses size, colour and number of pieces. */
export const PurchaseDialog = {
  /**
   * Opens the sheet: `PurchaseDialog.show(product.id)`. The choice goes to the cart, unless the options say otherwise.
   * If the product can't be bought, the user is told so; a guest is asked to sign in. Ends when the sheet has closed,
   * or at once if it doesn't open.
   */
  async show(productId: string, options: PurchaseOptions = {}): Promise<void> {
    const { delivery = new DeliveryAddress() } = options
    if (options.purpose === 'pay') nav.preload('/order/confirm')
    const wantsAddress = find(LoginSession).isLoggedIn && !delivery.value
    const loaded = await nav.ifStillHere(
      Promise.all([Apis.mallProductGetSku({ id: productId }), wantsAddress && delivery.load()]),
    )
    if (!loaded) return
    const purchase = new Purchase(loaded[0], options, delivery)
    if (!(await nav.ifStillHere(purchase.mayOpen()))) return
    const isConfirmed = await nav.show<boolean>(
      (close) => <PurchaseSheet purchase={purchase} onClose={close} />,
      { kind: 'sheet' },
    )
    if (isConfirmed) void purchase.carryOut()
  },
}
