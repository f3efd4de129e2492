/** Pays for a mini-program. The order module fills it. */
export abstract class AppletPayment {
  /** Takes the mini-program's own request. */
  abstract miniPay(request: unknown): Promise<{ success: boolean; message: string }>
}
