import type { UserAddress } from '@/api/records/user/UserAddress'
import { Owned } from './Owned'
import { Refusal } from './Refusal'

export type AddressFields = Omit<UserAddress, 'id' | 'userId' | 'isDefault'> & { isDefault: boolean }

/** Shipping addresses. At most one of a person's is the default. */
export class Addresses extends Owned<AddressFields> {
  override add(userId: string, fields: AddressFields) {
    check(fields)
    const address = super.add(userId, fields)
    if (fields.isDefault) this.setDefault(userId, address.id)
    return address
  }

  change(userId: string, id: string, fields: AddressFields) {
    check(fields)
    Object.assign(this.get(userId, id), fields)
    if (fields.isDefault) this.setDefault(userId, id)
  }

  setDefault(userId: string, id: string) {
    this.get(userId, id)
    for (const address of this.of(userId)) address.isDefault = address.id === id
  }

  defaultOf(userId: string) {
    return this.of(userId).find((address) => address.isDefault)
  }
}

function check({ contact, phone, province, address }: AddressFields) {
  if (!contact || !province || !address) throw new Refusal('请填写完整的收货地址')
  if (phone.length !== 11) throw new Refusal('请填写正确的手机号')
}
