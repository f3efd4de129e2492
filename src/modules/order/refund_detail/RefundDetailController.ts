import { observable, observableRef, reaction, when } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import { CaseReason, type RefundStatus } from '@/api/records/order/AfterSalesCase'
import { sumOf } from '@/core/prices/amounts'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import { ReasonSheet } from '@/design/dialog/ReasonSheet'
import { toast } from '@/design/overlay/feedback'
import { Loaded } from '@/design/refresh/Loaded'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { nav, OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { clock } from '@/platform/time/clock'
import { serverTime } from '@/platform/time/serverTime'
import { loadedCases, orderChanges } from '../orderChanges'
import { labelOf } from '../status/labelOf'

const LOOK_AGAIN_MS = 15_000
const OVER: RefundStatus[] = ['SUCCESS', 'CLOSE']

/** The page of one refund or return, with everything that the buyer can do about it. */
export class RefundDetailController {
  /** The delivery company that takes the goods back, and the number of the parcel. */
  @observableRef accessor company: CaseReason | null = null
  @observable accessor waybill = ''

  private readonly page = find(OpenPage)
  readonly record = new Loaded(
    (options) => Apis.afsInfoDetails({ afsId: this.afsId }, options),
    this.page.signal,
  )
  private readonly reasons = new Loaded(Apis.afsInfoReasonList, this.page.signal)
  private callOffLook?: () => void

  constructor(private readonly afsId: string) {}

  onInit() {
    const { signal } = this.page
    this.page.keep(this, z.object({ company: z.nullable(CaseReason), waybill: z.string() }))
    reaction(
      () => this.record.value,
      () => this.take(),
      { signal },
    )
    void this.load()
  }

  onClose() {
    this.callOffLook?.()
  }

  load() {
    if (!this.reasons.value) void this.reasons.reload()
    return this.record.reload()
  }

  get refundAmount() {
    return sumOf(this.record.value!.itemList.map(({ refundAmount }) => refundAmount))
  }

  get afsReasonName() {
    return labelOf(this.record.value!.reason, this.reasons.value)
  }

  async chooseCompany() {
    const items = await nav.ifStillHere(Apis.mallInfoLogisticsCompanyEnums())
    if (!items) return
    const chosen = await ReasonSheet.show({
      title: '请选择物流单号',
      subtitle: '',
      items,
      current: items.find(({ value }) => value === this.company?.value),
      confirmText: '确定',
      nothingText: '请选择快递',
    })
    if (chosen) this.company = chosen
  }

  /** Tells the seller that the buyer has sent the goods back. */
  async sendBack() {
    const { company, waybill } = this
    if (!company) return toast('请选择物流方式!')
    if (!waybill) return toast('请填写物流单号!')
    await this.act(() =>
      Apis.afsInfoReturn({
        afsId: this.afsId,
        logisticsCompany: company.value,
        logisticsCode: waybill,
        mobile: '',
      }),
    )
  }

  async cancel() {
    const isMeant = await askToConfirm({
      message: '您将撤销本次申请，如有问题未解决，您还可以再次发起，确定继续吗？',
    })
    if (!isMeant) return
    await this.act(async () => {
      await Apis.afsInfoCancel({ afsId: this.afsId })
      toast('撤销成功!')
      orderChanges.tell(0, 2)
      this.page.close()
    })
  }

  /** Runs an action and loads the status again, also if the server has refused the action. */
  private act(work: () => Promise<unknown>) {
    return this.page.occupy(async () => {
      try {
        await work()
      } finally {
        if (!this.page.isClosed) await this.record.renew()
      }
    })
  }

  private take() {
    loadedCases.tell(this.record.value!)
    this.lookAgain()
  }

  /**
   * Loads the status again from time to time, because no message arrives when the seller has answered or received the
   * goods.
   */
  private lookAgain() {
    this.callOffLook?.()
    if (OVER.includes(this.record.value!.status) || this.page.isClosed) return
    const next = serverTime.now + LOOK_AGAIN_MS
    this.callOffLook = when(
      () => lifecycle.isInFront && clock.now >= next,
      async () => {
        if (!(await this.record.renew())) this.lookAgain()
      },
    )
  }
}
