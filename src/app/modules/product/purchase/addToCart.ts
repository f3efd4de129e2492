/** For the cart sign of a product in a list: the sheet comes with its first use. */
export async function addToCart(productId: string) {
  const { AddCartPayDialog } = await import('./AddCartPayDialog')
  await AddCartPayDialog.show(productId)
}
