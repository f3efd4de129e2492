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

/** What the buyer says about an order. */
export class PostEvaluationController {
  @observable accessor goodsRate = 1
  /** Only for the buyer: the server has no place for it. */
  @observable accessor logisticsRate = 1
  @observable accessor serviceRate = 1
  @observable accessor comment = ''

  /** An earlier try may have arrived, though nobody has said so. */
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
            // The first line's stands for the whole order.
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

  /** Whether an order has got this evaluation, which `mayHaveArrived`. */
  private isPublished({ openEvaluate }: OrderDetail, mayHaveArrived: boolean): boolean {
    // It was evaluated on another phone, or its time is over.
    if (!openEvaluate && !mayHaveArrived) this.page.close()
    return !openEvaluate && mayHaveArrived
  }
}
