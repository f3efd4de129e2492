import * as z from 'zod/mini'
import type { Addresses, AddressFields } from '../world/Addresses'
import { id, text } from './inputs'
import { nothing, route } from './route'

const one = z.object({ id })
const degrees = z.optional(z.nullable(z.number()))
const address = z.object({
  contact: text,
  phone: text,
  province: text,
  city: text,
  district: text,
  address: text,
  regionCode: text,
  latitude: degrees,
  longitude: degrees,
  isDefault: z.optional(z.nullable(z.boolean())),
})

export const addressRoutes = [
  route('GET /app/user/address/default', nothing, ({ user, world }) => {
    const address = world.addresses.defaultOf(user.id)
    return address && addressView(address)
  }),
  route('POST /app/user/address/list', nothing, ({ user, world }) =>
    world.addresses.of(user.id).map(addressView),
  ),
  route('GET /app/user/address/info', one, ({ user, input, world }) =>
    addressView(world.addresses.get(user.id, input.id)),
  ),
  route('POST /app/user/address/add', address, ({ user, input, world }) => {
    world.addresses.add(user.id, fieldsOf(input))
  }),
  route(
    'POST /app/user/address/update',
    z.extend(address, { id }),
    ({ user, input: { id, ...input }, world }) => {
      const { isDefault } = world.addresses.get(user.id, id)
      world.addresses.change(user.id, id, fieldsOf({ ...input, isDefault: input.isDefault ?? isDefault }))
    },
  ),
  // `ids` holds one id, although its name says otherwise.
  route('POST /app/user/address/delete', z.object({ ids: id }), ({ user, input, world }) =>
    world.addresses.remove(user.id, input.ids),
  ),
  route('POST /app/user/address/setDefault', one, ({ user, input, world }) =>
    world.addresses.setDefault(user.id, input.id),
  ),
]

const addressView = ({ createTime: _, ...address }: ReturnType<Addresses['get']>) => address

const fieldsOf = (input: z.output<typeof address>): AddressFields => ({
  ...input,
  latitude: input.latitude ?? null,
  longitude: input.longitude ?? null,
  isDefault: input.isDefault ?? false,
})
