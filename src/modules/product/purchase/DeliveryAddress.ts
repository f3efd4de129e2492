import { observable, observableRef, reaction } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import type { UserAddress } from '@/api/records/user/UserAddress'
import type { LoginSession } from '@/core/session/LoginSession'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import { whileLoading } from '@/design/overlay/whileLoading'
import { retries } from '@/design/refresh/retries'
import { nav, type OpenPage } from '@/platform/navigation'
import { Newest } from '@/platform/state/Newest'

/** Where a purchase goes: to the user's default address until he picks another. */
export class DeliveryAddress {
  /** null: there is none, or it isn't known yet. */
  @observableRef accessor value: UserAddress | null = null
  /** The one that the user has picked. On another user's list it isn't found. */
  @observable accessor chosenId = ''
  private readonly newest = new Newest()

  /** As it is now: it may have been corrected, or deleted. */
  async load() {
    const address = await this.newest.of(this.fetch())
    if (address !== undefined) this.value = address
  }

  async choose() {
    const chosen = await nav.to('/user/address', { id: this.value?.id ?? '' })
    if (chosen) this.take(chosen)
    else await this.load()
  }

  /** Nothing is bought without an address: where there is none the user may add one, and then starts anew. */
  async require(): Promise<UserAddress | null> {
    if (!this.value) await whileLoading(() => this.load())
    if (this.value) return this.value
    const wantsOne = await askToConfirm({
      message: '请为商品添加收货地址才能购买商品',
      confirmText: '去添加',
    })
    if (wantsOne) await this.choose()
    return null
  }

  /** For a page: until it closes this is the address of whoever is signed in, also after a reload. */
  follow(session: LoginSession, page: OpenPage) {
    page.keep(this, z.object({ chosenId: z.string() }))
    page.onAnswer('/user/address', (address) => this.take(address))
    let hasFailed = false
    const load = async () => {
      hasFailed = false
      // The HTTP client tells the user why.
      await this.load().catch(() => {
        hasFailed = true
      })
    }
    reaction(
      () => session.userInfo?.id,
      (userId) => {
        this.newest.drop()
        this.value = null
        hasFailed = false
        if (userId) void load()
      },
      { fireImmediately: true, signal: page.signal },
    )
    retries.follow(() => hasFailed && load(), page.signal)
  }

  private take(chosen: UserAddress) {
    this.newest.drop()
    this.value = chosen
    this.chosenId = chosen.id
  }

  private async fetch(): Promise<UserAddress | null> {
    const chosen = this.chosenId && (await Apis.userAddressList()).find(({ id }) => id === this.chosenId)
    return chosen || Apis.userAddressDefault()
  }
}
