import * as z from 'zod/mini'
import { orNull, text } from '../atoms'

/** A shipping address. One whose `id` is empty stands for no address. */
export const UserAddress = z.object({
  id: text,
  userId: text,
  contact: text,
  phone: text,
  province: text,
  city: text,
  district: text,
  /** Street and house. */
  address: text,
  isDefault: orNull(z.boolean()),
  latitude: orNull(z.number()),
  longitude: orNull(z.number()),
  /** The codes of province, city and district, joined by ",". */
  regionCode: text,
})
export type UserAddress = z.infer<typeof UserAddress>
