import { observable, reaction } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import type { Episode } from '@/api/records/drama/Episode'
import { LoginSession } from '@/core/session/LoginSession'
import { Loaded } from '@/design/refresh/Loaded'
import { PagedList } from '@/design/refresh/PagedList'
import { connectivity } from '@/platform/connectivity/connectivity'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'

const PAGE_SIZE = 10

/** The catalogue of short dramas. Each category has its own list, which keeps what was loaded. */
export class DramaIndexController {
  @observable accessor selectedIndex = 0
  private readonly page = find(OpenPage)
  private readonly session = find(LoginSession)
  readonly categories = new Loaded((options) => Apis.dramaInfoCategoryV1(options), this.page.signal)
  private readonly lists = new Map<string, PagedList<Episode>>()

  onInit() {
    const { signal } = this.page
    this.page.keep(this, z.object({ selectedIndex: z.int() }))
    reaction(
      () => this.categories.value,
      (all) => all?.length && this.selectCategory(Math.min(this.selectedIndex, all.length - 1)),
      { signal },
    )
    reaction(
      () => connectivity.type,
      () => connectivity.isOnline && this.renew(),
      { signal },
    )
    void this.categories.reload()
  }

  selectCategory(index: number) {
    this.selectedIndex = index
    const dramas = this.dramasOf(index)
    if (!dramas.isLoaded && dramas.state !== 'reloading') void dramas.reload()
  }

  dramasOf(index: number): PagedList<Episode> {
    const categoryId = this.categories.value![index]!.id
    const known = this.lists.get(categoryId)
    if (known) return known
    const dramas = new PagedList<Episode>((page, options) => {
      const userId = this.session.userInfo?.id ?? null
      const query = { page, size: PAGE_SIZE, userId, categoryId: categoryId || undefined }
      return Apis.dramaInfoPageDramaV4(query, options)
    })
    this.lists.set(categoryId, dramas)
    return dramas
  }

  /** Loads everything again, since another network may offer other dramas. The present ones show until then. */
  private renew() {
    if (this.categories.value?.length) {
      const shown = this.dramasOf(this.selectedIndex)
      for (const dramas of this.lists.values()) {
        if (dramas === shown) void dramas.renew()
        else dramas.clear()
      }
    }
    void this.categories.renew()
  }
}
