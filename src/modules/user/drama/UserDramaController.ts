import { observable } from 'mobx'
import { PagedList } from '@/design/refresh/PagedList'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { dramaChanges } from '../../drama/dramaChanges'
import { DRAMA_PAGE_SIZE, dramaLists } from './dramaLists'

/** All dramas that the user has watched, collected or liked, in three tabs. */
export class UserDramaController {
  @observable accessor dramaTabIndex = 0
  private readonly page = find(OpenPage)
  private readonly lists = dramaLists.map(
    ({ all }) => new PagedList((page, options) => all({ page, size: DRAMA_PAGE_SIZE }, options)),
  )

  onInit() {
    dramaChanges.follow(() => this.dramaList.renew(), this.page.signal)
    void this.dramaList.reload()
  }

  /** The dramas of the shown tab. */
  get dramaList() {
    return this.lists[this.dramaTabIndex]!
  }

  select(index: number) {
    this.dramaTabIndex = index
    void this.dramaList.reload()
  }
}
