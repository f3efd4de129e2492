import { Apis } from '@/api/Apis'
import { Loaded } from '@/design/refresh/Loaded'
import { orRenew } from '@/design/refresh/orRenew'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'

export class BankCardController {
  private readonly page = find(OpenPage)
  readonly cards = new Loaded((options) => Apis.userBankCardList(options), this.page.signal)

  onInit() {
    this.page.onAnswer('/user/bank_edit', () => this.cards.reload())
    void this.cards.reload()
  }

  async deleteBankCard(id: string) {
    await orRenew(Apis.userBankCardDelete({ id }), this.cards)
    this.cards.value = this.cards.value?.filter((card) => card.id !== id) ?? null
  }
}
