/**
 * What came of a payment. `unknown`: nobody could tell, not even the server when it was asked, so that it must not be
 * called failed.
 */
export type PaymentResult = 'paid' | 'cancelled' | 'failed' | 'unknown'
