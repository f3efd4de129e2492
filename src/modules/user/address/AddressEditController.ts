import { observable } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import type { Region } from '@/api/records/user/Region'
import { UserAddress } from '@/api/records/user/UserAddress'
import { regionText } from '@/core/texts/regionText'
import { toast } from '@/design/overlay/feedback'
import { Loaded } from '@/design/refresh/Loaded'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'

/** The form for a delivery address. */
export class AddressEditController {
  private readonly page = find(OpenPage)
  readonly record = new Loaded(
    async (options) => observable(await Apis.userAddressInfo({ id: this.id }, options)),
    this.page.signal,
  )

  /** Without `id` the form is for a new address. */
  constructor(
    private readonly id = '',
    forceDefault = true,
  ) {
    if (!id) this.address = UserAddress.parse({ isDefault: forceDefault })
  }

  onInit() {
    const isBack = this.page.keep(this, z.object({ address: UserAddress }))
    if (this.id && !isBack) void this.record.reload()
  }

  /** The address with the user's changes; null while it loads. */
  get address() {
    return this.record.value
  }

  set address(address: UserAddress | null) {
    this.record.value = address && observable(address)
  }

  /** The chosen region, level by level. Empty if the number of codes and names differs. */
  get regions(): Region[] {
    if (!this.address) return []
    const { province, city, district, regionCode } = this.address
    const names = [province, city, district].filter(Boolean)
    const codes = regionCode.split(',').filter(Boolean)
    return names.length === codes.length
      ? names.map((regionName, i) => ({ regionName, regionCode: codes[i]! }))
      : []
  }

  setRegions(regions: Region[]) {
    const [province, city, district] = regions.map(({ regionName }) => regionName)
    const codes = regions.slice(0, 3).map(({ regionCode }) => regionCode)
    Object.assign(this.address!, { province, city: city ?? '', district: district ?? '' })
    this.address!.regionCode = codes.join(',')
  }

  async save() {
    const { address } = this
    if (!address) return
    // Removes the spaces around the name and the address, and all spaces in the phone number, which many people write
    // in groups.
    Object.assign(address, {
      contact: address.contact.trim(),
      phone: address.phone.replace(/\s/g, ''),
      address: address.address.trim(),
    })
    const problem = problemOf(address)
    if (problem) return toast(problem)
    await this.page.occupy(async () => {
      await (address.id ? Apis.userAddressUpdate(address) : Apis.userAddressAdd(address, { form: this }))
      this.page.close(true)
    })
  }
}

function problemOf(address: UserAddress): string | undefined {
  if (!address.contact) return '请填写收货人'
  if (!address.phone) return '请填写手机号'
  if (address.phone.length !== 11) return '请填写正确的手机号'
  if (!regionText(address)) return '请选择地区'
  if (!address.address) return '请填写详细地址'
}
