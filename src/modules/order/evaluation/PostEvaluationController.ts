import { observable } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import type { ListedOrder } from '@/api/records/order/ListedOrder'
import type { OrderDetail } from '@/api/records/order/OrderDetail'
import { FormMedia } from '@/core/storage/FormMedia'
import { nav, OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { sendOnce } from '../actions/sendOnce'

const Written = z.object({
  goodsRate: z.int(),
  logisticsRate: z.int(),
  serviceRate: z.int(),
  comment: z.string(),
})

/** The form in which the buyer evaluates an order. */
export class PostEvaluationController {
  @observable accessor goodsRate = 1
  /** The buyer can set this, but it isn't sent: the server has no field for it. */
  @observable accessor logisticsRate = 1
  @observable accessor serviceRate = 1
  @observable accessor comment = ''

  /** True after the first try to send. The evaluation may have arrived even if the server's answer was lost. */
  private hasTried = false
  private readonly page = find(OpenPage)
  readonly media = new FormMedia(this.page)

  constructor(readonly order: ListedOrder) {}

  onInit() {
    this.page.keep(this, Written)
  }

  publish() {
    return this.page.occupy(async () => {
      const pictures = await this.media.upload()
      if (!pictures) return
      const evaluation = {
        orderId: this.order.id,
        productEvaluateList: [
          {
            rate: this.goodsRate,
            // The evaluation of the first line counts for the whole order.
            productSkuId: this.order.itemList[0]?.productSkuId ?? '',
            comment: this.comment,
            picture: pictures.join(),
          },
        ],
        shopRate: this.serviceRate,
      }
      const { hasTried } = this
      this.hasTried = true
      await sendOnce({
        orderId: this.order.id,
        send: (options) => Apis.orderInfoEvaluate(evaluation, options).then(() => true),
        find: (order, { kind }) => this.isPublished(order, hasTried || kind !== 'refused'),
        tabs: [0, 4],
      })
      nav.off(this.page, '/evaluation/success')
    })
  }

  /** Whether the order has this evaluation. `mayHaveArrived` is false if the server has certainly not accepted it. */
  private isPublished({ openEvaluate }: OrderDetail, mayHaveArrived: boolean): boolean {
    // The order was evaluated on another phone, or it is too late for an evaluation.
    if (!openEvaluate && !mayHaveArrived) this.page.close()
    return !openEvaluate && mayHaveArrived
  }
}
