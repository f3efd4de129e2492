import { observable } from 'mobx'
import { Apis } from '@/api/Apis'
import { LoginSession } from '@/core/session/LoginSession'
import { Loaded } from '@/design/refresh/Loaded'
import { eachView, OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'

const tabs = [
  { label: '全部', changeDirection: 'ALL' },
  { label: '获取记录', changeDirection: 'ADD' },
  { label: '支出记录', changeDirection: 'SUB' },
] as const

/** The user's points and the changes that led to them. */
export class PointsController {
  readonly labels = tabs.map(({ label }) => label)
  @observable accessor tab = 0
  private readonly page = find(OpenPage)
  private readonly session = find(LoginSession)
  /** The changes for each tab. They are loaded together with the sums above them, so that the two agree. */
  private readonly lists = tabs.map(
    ({ changeDirection }) =>
      new Loaded(async (options) => {
        const [records] = await Promise.all([
          Apis.userIntegralList({ changeDirection }, options),
          this.session.updateMemberInfo(options),
        ])
        return records
      }, this.page.signal),
  )

  onInit() {
    eachView(this.page, () => this.records.renew())
  }

  /** The changes in the shown tab. */
  get records() {
    return this.lists[this.tab]!
  }

  get member() {
    return this.session.memberInfo
  }

  changeTab(tab: number) {
    this.tab = tab
    void this.records.reload()
  }
}
