import { computed, observable, reaction } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import type { CallOptions } from '@/api/Http'
import type { Episode } from '@/api/records/drama/Episode'
import type { PageOf } from '@/api/records/PageOf'
import { Dictionaries } from '@/core/dictionaries/Dictionaries'
import { PagedList } from '@/design/refresh/PagedList'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { type FilterSection, filterSections } from './filterSections'

export interface DramaPage {
  page: number
  size: number
}

const PAGE_SIZE = 10

/** The dramas that meet the chosen conditions. Each section allows one condition at most. */
export class DramaFilterController {
  /** The chosen value of each section; null for none. */
  @observable accessor selections: Record<string, string | null> = {}
  readonly dramas: PagedList<Episode> = new PagedList((page, options) =>
    this.loadDramas({ page, size: PAGE_SIZE }, this.conditions, options),
  )
  protected readonly dictType: string = 'dramaFilterCondition'
  private readonly page = find(OpenPage)

  /** Computed, since the dictionaries may arrive after the page has opened. */
  @computed get sections(): FilterSection[] {
    return filterSections(find(Dictionaries).of(this.dictType))
  }

  /** The conditions in the server's form: in the order of the sections, not of the choices. */
  @computed get conditions(): string {
    return this.sections.flatMap(({ key }) => this.selections[key] ?? []).join(',')
  }

  onInit() {
    this.page.keep(this, z.object({ selections: z.record(z.string(), z.nullable(z.string())) }))
    reaction(
      () => this.conditions,
      () => {
        // Clears the list first: dramas found by the former conditions mustn't show under the new ones.
        this.dramas.clear()
        void this.dramas.reload()
      },
      { signal: this.page.signal, fireImmediately: true },
    )
  }

  /** Chooses a value. If it is chosen already, the choice is undone. */
  toggleSelection(section: string, value: string | null) {
    this.selections[section] = this.selections[section] === value ? null : value
  }

  protected loadDramas(page: DramaPage, targetList: string, options: CallOptions): Promise<PageOf<Episode>> {
    return Apis.dramaInfoPageDramaV4({ ...page, targetList }, options)
  }
}
