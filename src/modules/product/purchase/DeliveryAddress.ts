import { observableRef, reaction } from 'mobx'
import { Apis } from '@/api/Apis'
import type { UserAddress } from '@/api/records/user/UserAddress'
import type { UserInfoService } from '@/core/session/UserInfoService'
import { nav } from '@/platform/navigation'
import { Newest } from '@/platform/state/Newest'
import { XCustomDialog } from '@/x_app_design/dialog/XCustomDialog'

/** Where a purchase goes: to the user's default address until he picks another. */
export class DeliveryAddress {
  /** null: there is none, or it isn't known yet. */
  @observableRef accessor value: UserAddress | null = null
  private readonly newest = new Newest()

  async loadDefault() {
    const address = await this.newest.of(Apis.userAddressDefault())
    if (address !== undefined) this.value = address
  }

  async choose() {
    const chosen = await nav.to('/user/address', { id: this.value?.id ?? '' })
    if (!chosen) return this.loadDefault()
    this.newest.drop()
    this.value = chosen
  }

  /** Nothing is bought without an address: where there is none the user may add one, and then starts anew. */
  async require(): Promise<UserAddress | null> {
    if (!this.value) await this.loadDefault()
    if (this.value) return this.value
    const wantsOne = await XCustomDialog.show({
      message: '请为商品添加收货地址才能购买商品',
      confirmText: '去添加',
    })
    if (wantsOne) await this.choose()
    return null
  }

  /** For a page: until it closes this is the address of whoever is signed in. */
  follow(session: UserInfoService, signal: AbortSignal) {
    reaction(
      () => session.userInfo?.id,
      (userId) => {
        this.newest.drop()
        this.value = null
        if (userId) void this.loadDefault()
      },
      { fireImmediately: true, signal },
    )
  }
}
