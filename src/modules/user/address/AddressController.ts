import { observable, observableShallow } from 'mobx'
import { Apis } from '@/api/Apis'
import type { UserAddress } from '@/api/records/user/UserAddress'
import { nav, StackEntry } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { Newest } from '@/platform/state/Newest'

/** The user's shipping addresses, to look after or to pick one. */
export class AddressController {
  @observableShallow accessor addresses: UserAddress[] = []
  @observable accessor state: 'loading' | 'loaded' | 'failed' = 'loading'
  @observable accessor selectedId: string

  private readonly page = find(StackEntry)
  private readonly newest = new Newest()

  /** `picked` is the address chosen so far; undefined without anybody who waits for a choice. */
  constructor(private readonly picked?: string) {
    this.selectedId = picked ?? ''
  }

  onInit() {
    this.page.onAnswer('/user/address/edit', (isSaved) => isSaved && this.loadData())
    void this.loadData()
  }

  async loadData() {
    try {
      const addresses = await this.newest.of(Apis.userAddressList())
      if (!addresses) return
      this.addresses = addresses
      this.state = 'loaded'
    } catch (error) {
      if (this.state === 'loading') this.state = 'failed'
      throw error
    }
  }

  /** Without an id for a new address. */
  openEditPage(id = '') {
    const forceDefault = this.state === 'loaded' && !this.addresses.length
    void nav.to('/user/address/edit', { id, forceDefault })
  }

  async setDefault({ id }: UserAddress) {
    await Apis.userAddressSetDefault({ id })
    await this.loadData()
  }

  async deleteAddress({ id }: UserAddress) {
    await Apis.userAddressDelete({ ids: id })
    await this.loadData()
  }

  selectAddress(address: UserAddress) {
    if (this.picked === undefined) return
    this.selectedId = address.id
    this.page.close(address)
  }
}
