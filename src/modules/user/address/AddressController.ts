import { observable } from 'mobx'
import { Apis } from '@/api/Apis'
import type { UserAddress } from '@/api/records/user/UserAddress'
import { Loaded } from '@/design/refresh/Loaded'
import { orRenew } from '@/design/refresh/orRenew'
import { nav, OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'

/** The user's delivery addresses, to manage them or to pick one for another page. */
export class AddressController {
  @observable accessor selectedId: string

  private readonly page = find(OpenPage)
  readonly addresses = new Loaded((options) => Apis.userAddressList(options), this.page.signal)

  /** `picked` is the id of the address chosen so far. It is undefined if no page waits for a choice. */
  constructor(private readonly picked?: string) {
    this.selectedId = picked ?? ''
  }

  onInit() {
    this.page.onAnswer('/user/address/edit', (isSaved) => isSaved && this.load())
    void this.load()
  }

  load() {
    return this.addresses.reload()
  }

  /** Without `id` the form is for a new address. */
  openEditPage(id = '') {
    void nav.to('/user/address/edit', { id, forceDefault: this.addresses.value?.length === 0 })
  }

  async setDefault({ id }: UserAddress) {
    await orRenew(Apis.userAddressSetDefault({ id }), this.addresses)
    await this.load()
  }

  async deleteAddress({ id }: UserAddress) {
    await orRenew(Apis.userAddressDelete({ ids: id }), this.addresses)
    await this.load()
  }

  selectAddress(address: UserAddress) {
    if (this.picked === undefined) return
    this.selectedId = address.id
    this.page.close(address)
  }
}
