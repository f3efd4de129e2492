import { observable, observableRef } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import { type AfterSalesCase, CaseApplication, CaseReason } from '@/api/records/order/AfterSalesCase'
import type { OrderDetail } from '@/api/records/order/OrderDetail'
import type { OrderedProduct } from '@/api/records/order/OrderedProduct'
import { sumOf } from '@/core/prices/amounts'
import { FormMedia } from '@/core/storage/FormMedia'
import { ReasonSheet } from '@/design/dialog/ReasonSheet'
import { toast } from '@/design/overlay/feedback'
import { Loaded } from '@/design/refresh/Loaded'
import { nav, OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { sendOnce } from '../actions/sendOnce'
import { isKept } from '../status/lineState'

const NO_REASON = '请选择退款原因'

const ServiceType = CaseApplication.shape.type
export type ServiceType = z.infer<typeof ServiceType>

/** The form with which the buyer asks for a refund, with or without returning the goods. */
export class RefundApplyController {
  /** The kind of refund; null until the buyer has chosen. */
  @observable accessor type: ServiceType | null
  @observableRef accessor reason: CaseReason | null = null
  @observable accessor description = ''

  private readonly page = find(OpenPage)
  readonly media = new FormMedia(this.page)
  private readonly reasons = new Loaded(Apis.afsInfoReasonList, this.page.signal)

  constructor(readonly afs: AfterSalesCase) {
    this.type = ServiceType.safeParse(afs.type).data ?? null
  }

  onInit() {
    this.page.keep(
      this,
      z.object({
        type: z.nullable(ServiceType),
        reason: z.nullable(CaseReason),
        description: z.string(),
      }),
    )
    void this.reasons.reload()
  }

  /** The price of the lines, and the postage if it is refunded too. The buyer can't change the amount. */
  get refundAmount() {
    return this.afs.applyOperateAmount
  }

  get postage() {
    return sumOf([this.refundAmount, ...this.afs.itemList.map(({ refundAmount }) => -refundAmount)])
  }

  async chooseReason() {
    const items = this.reasons.value ?? (await nav.ifStillHere(Apis.afsInfoReasonList()))
    if (!items) return
    const chosen = await ReasonSheet.show({
      title: '选择退款原因',
      subtitle: '请选择真实原因，帮助商家处理申请',
      items,
      current: items.find(({ value }) => value === this.reason?.value),
      confirmText: '提交修改',
      nothingText: NO_REASON,
    })
    if (chosen) this.reason = chosen
  }

  async submit() {
    const { type, reason } = this
    if (!type || !reason) return toast(NO_REASON)
    await this.page.occupy(async () => {
      const images = await this.media.upload()
      if (!images) return
      const { orderId, itemList } = this.afs
      const application: CaseApplication = {
        orderId,
        itemIdList: itemList.map(({ id }) => id),
        refundAmount: this.refundAmount,
        type,
        reason: reason.value,
        images,
        description: this.description,
        templateId: null,
        returnTemplateId: null,
      }
      const afsId = await sendOnce({
        orderId,
        send: (options) => Apis.afsInfoApply(application, options),
        find: (order) => this.caseIn(order),
        tabs: [0, 2],
      })
      nav.off(this.page, '/order/refund_detail', { afsId })
    })
  }

  /** The id of the refund or return that these lines already have. */
  private caseIn({ status, itemList }: OrderDetail): string | undefined {
    const isOurs = ({ id }: OrderedProduct) => this.afs.itemList.some((line) => line.id === id)
    const line = itemList.find((one) => isOurs(one) && !isKept(one))
    // The order is refunded or closed, so the form is useless.
    if (!line && (status === 'REFUNDED' || status.endsWith('_CLOSE'))) this.page.close()
    return line?.afs?.id
  }
}
