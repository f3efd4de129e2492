/**
 * The result of a payment. `unknown` means that not even the server could tell: the money may have been taken, so never
 * call it failed.
 */
export type PaymentResult = 'paid' | 'cancelled' | 'failed' | 'unknown'
