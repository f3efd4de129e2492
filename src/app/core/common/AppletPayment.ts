/** Pays for a mini-program. The payment service registers itself as this. */
export abstract class AppletPayment {
  /** Takes the mini-program's own request. */
  abstract miniPay(request: unknown): Promise<{ success: boolean; message: string }>
}
