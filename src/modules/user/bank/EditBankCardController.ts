import { observable } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import { toast } from '@/design/overlay/feedback'
import { Loaded } from '@/design/refresh/Loaded'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { pause } from '@/platform/time/pause'

const CLOSE_AFTER_MS = 500

/** The form for a bank card or another account. */
export class EditBankCardController {
  @observable accessor accountName = ''
  @observable accessor accountNo = ''
  /** The name of the bank, or "Alipay" or "WeChat" in Chinese. */
  @observable accessor kind = ''
  @observable accessor accountBank = ''
  private readonly page = find(OpenPage)
  readonly kinds = new Loaded((options) => Apis.userBankCardCodes(options), this.page.signal)

  onInit() {
    this.page.keep(this, z.object({ accountName: z.string(), kind: z.string(), accountBank: z.string() }))
    void this.kinds.reload()
  }

  confirm() {
    const { accountName, accountNo, accountBank } = this
    const bankCode = this.kinds.value?.find(({ name }) => name === this.kind)?.code
    if (!accountName.trim()) return toast('请输入持卡人姓名')
    if (!accountNo.trim()) return toast('请输入银行卡卡号')
    if (!bankCode) return toast('请选择卡类型')
    if (!accountBank.trim()) return toast('请填写开户行')
    return this.page.occupy(async () => {
      await Apis.userBankCardAdd({ accountName, accountNo, bankCode, accountBank }, { form: this })
      toast('添加成功')
      await pause(CLOSE_AFTER_MS)
      this.page.close(true)
    })
  }
}
