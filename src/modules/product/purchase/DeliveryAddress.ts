import { observable, observableRef, reaction } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import type { CallOptions } from '@/api/Http'
import type { UserAddress } from '@/api/records/user/UserAddress'
import type { LoginSession } from '@/core/session/LoginSession'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import { whileLoading } from '@/design/overlay/whileLoading'
import { retries } from '@/design/refresh/retries'
import { eachView, nav, type OpenPage } from '@/platform/navigation'
import { Newest } from '@/platform/state/Newest'

/** The address that a purchase is sent to: the user's default address until they pick another. */
export class DeliveryAddress {
  /** The address; null if there is none, or while it loads. */
  @observableRef accessor value: UserAddress | null = null
  /**
   * The id of the address that the user has picked. Another user who signs in has no such address, so their default
   * address counts.
   */
  @observable accessor chosenId = ''
  private readonly newest = new Newest()

  /** Loads the address again: the user may have changed or deleted it. */
  async load(options?: CallOptions): Promise<UserAddress | null> {
    const address = await this.newest.of(this.fetch(options))
    if (address !== undefined) this.value = address
    return this.value
  }

  async choose() {
    const chosen = await nav.to('/user/address', { id: this.value?.id ?? '' })
    if (chosen) this.take(chosen)
    // An address that is there is loaded again by itself, since the page is seen again.
    else if (!this.value) await this.load()
  }

  /**
   * Gives the address for a purchase. If the user has none, they may add one and then have to start the purchase again.
   */
  async require(): Promise<UserAddress | null> {
    const address = this.value ?? (await nav.ifStillHere(whileLoading(() => this.load())))
    // Whoever has gone elsewhere meanwhile isn't asked.
    if (address !== null) return address ?? null
    const wantsOne = await askToConfirm({
      message: '请为商品添加收货地址才能购买商品',
      confirmText: '去添加',
    })
    if (wantsOne) await this.choose()
    return null
  }

  /**
   * Keeps the address up to date until the page closes: it loads again for each user who signs in, and whenever the
   * page is seen again, since the addresses may have been changed on another one. A reload keeps the choice.
   */
  follow(session: LoginSession, page: OpenPage) {
    page.keep(this, z.object({ chosenId: z.string() }))
    page.onAnswer('/user/address', (address) => this.take(address))
    let hasFailed = false
    const load = async () => {
      hasFailed = false
      // Nobody has asked for it yet: a page that fails says so once, and who buys is told by `require`.
      await this.load({ quiet: true }).catch(() => {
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
    eachView(page, () => this.value && this.load({ quiet: true }))
  }

  private take(chosen: UserAddress) {
    this.newest.drop()
    this.value = chosen
    this.chosenId = chosen.id
  }

  private async fetch(options?: CallOptions): Promise<UserAddress | null> {
    const chosen =
      this.chosenId && (await Apis.userAddressList(options)).find(({ id }) => id === this.chosenId)
    return chosen || Apis.userAddressDefault(options)
  }
}
