import * as z from 'zod/mini'
import { text, time } from '../atoms'

/** Where an order goes. */
export const Delivery = z.object({
  name: text,
  mobile: text,
  /** Province, city and district. */
  region: text,
  address: text,
  /** When it was sent. */
  createTime: time,
})
export type Delivery = z.infer<typeof Delivery>

/** Sends an order to another address. */
export const DeliveryChange = z.object({
  orderId: z.string(),
  name: z.string(),
  mobile: z.string(),
  regionCode: z.string(),
  /** Province, city and district, joined by ",". */
  region: z.string(),
  address: z.string(),
})
export type DeliveryChange = z.infer<typeof DeliveryChange>
