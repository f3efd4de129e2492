import * as z from 'zod/mini'
import { amount, flagOf, id, text } from '../atoms'

/** A shipping address. One whose `id` is empty stands for no address. */
export const UserAddress = z.object({
  id,
  userId: id,
  contact: text,
  phone: text,
  province: text,
  city: text,
  district: text,
  /** Street and house. */
  address: text,
  isDefault: flagOf(null),
  latitude: amount,
  longitude: amount,
  /** The codes of province, city and district, joined by ",". */
  regionCode: text,
})
export type UserAddress = z.infer<typeof UserAddress>
