import { toast } from '@/design/overlay/feedback'
import { whileLoading } from '@/design/overlay/whileLoading'
import { nav } from '@/platform/navigation'

/** For the cart icon of a product in a list. The code of the sheet is loaded at the first tap. */
export async function addToCart(productId: string) {
  const module = await nav.ifStillHere(whileLoading(() => import('./PurchaseDialog').catch(() => null)))
  if (module === null) toast('网络错误')
  await module?.PurchaseDialog.show(productId)
}
