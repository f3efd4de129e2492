import * as z from 'zod/mini'
import { id, keyed, listOf, onlyTrue, text } from '../atoms'

/** A way to pay that the operator offers. */
export const PaymentChannel = z.object({
  channelId: id,
  channelLogo: text,
  channelName: text,
  /** The types of payment that the channel takes. The application asks for the first one. */
  payTypes: listOf(text),
})
export type PaymentChannel = z.infer<typeof PaymentChannel>

/** How a payment goes on: the channel that takes it, and what that channel needs. */
export const PaymentData = z.object({
  channel: text,
  params: keyed,
})
export type PaymentData = z.infer<typeof PaymentData>

/** What the server knows about a payment. */
export const PaymentState = z.object({ paid: onlyTrue, status: text })
