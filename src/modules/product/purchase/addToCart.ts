import { showLoading, toast } from '@/design/overlay/feedback'

/** For the cart sign of a product in a list: the sheet comes with its first use. */
export async function addToCart(productId: string) {
  const endLoading = showLoading()
  const module = await import('./PurchaseDialog').catch(() => null).finally(endLoading)
  if (module) await module.PurchaseDialog.show(productId)
  else toast('网络错误')
}
