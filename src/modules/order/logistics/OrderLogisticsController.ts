import { observable } from 'mobx'
import { Apis } from '@/api/Apis'
import { Loaded } from '@/design/refresh/Loaded'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { labelOf } from '../status/labelOf'

/** The way of an order's parcel. */
export class OrderLogisticsController {
  /** False while only the latest event shows. */
  @observable accessor isExpanded = false

  private readonly page = find(OpenPage)
  readonly parcel = new Loaded(async (options) => {
    const order = { orderId: this.orderId }
    const [delivery, track] = await Promise.all([
      Apis.orderInfoDeliveryAddress(order, options),
      Apis.orderInfoWaybillTrack(order, options),
    ])
    return { delivery, track }
  }, this.page.signal)
  private readonly companies = new Loaded(Apis.mallInfoLogisticsCompanyEnums, this.page.signal)

  constructor(
    private readonly orderId: string,
    readonly image: string,
  ) {}

  onInit() {
    void this.load()
  }

  get company() {
    return labelOf(this.parcel.value?.track.com ?? '', this.companies.value)
  }

  load() {
    if (!this.companies.value) void this.companies.reload()
    return this.parcel.reload()
  }
}
