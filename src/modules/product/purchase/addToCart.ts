import { toast } from '@/design/overlay/feedback'
import { whileLoading } from '@/design/overlay/whileLoading'
import { nav } from '@/platform/navigation'

/** For the cart icon of a product in a list. The code of the sheet is loaded at the first tap. */
export async function addToCart(productId: string) {
  const { top } = nav
  const module = await whileLoading(() => import('./PurchaseDialog').catch(() => null))
  // The user may have gone back meanwhile.
  if (nav.top !== top) return
  if (module) await module.PurchaseDialog.show(productId)
  else toast('网络错误')
}
