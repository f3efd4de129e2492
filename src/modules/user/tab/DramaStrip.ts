import { observable } from 'mobx'
import { Loaded } from '@/design/refresh/Loaded'
import { account } from '@/platform/registry'
import { dramaChanges } from '../../drama/dramaChanges'
import { DRAMA_PAGE_SIZE, dramaLists } from '../drama/dramaLists'

/** The dramas that the user has watched, collected or liked last, in three tabs. */
export class DramaStrip {
  @observable accessor dramaTabIndex = 0
  private readonly life = new AbortController()
  private readonly lists = dramaLists.map(
    ({ first }) =>
      new Loaded(
        async (options) => (await first({ page: 1, size: DRAMA_PAGE_SIZE }, options)).list,
        this.life.signal,
      ),
  )

  onInit() {
    dramaChanges.follow(() => this.dramaList.renew(), this.life.signal)
    this.select(0)
  }

  onClose() {
    this.life.abort()
  }

  /** The dramas of the shown tab. */
  get dramaList() {
    return this.lists[this.dramaTabIndex]!
  }

  select(index: number) {
    this.dramaTabIndex = index
    if (account.person) void this.dramaList.reload()
    else this.dramaList.value = []
  }
}

account.lazyPut(DramaStrip)
