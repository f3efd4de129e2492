import { computed, observable, reaction } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import type { CallOptions } from '@/api/Http'
import type { Episode } from '@/api/records/drama/Episode'
import type { PageOf } from '@/api/records/PageOf'
import { dictionaryWords } from '@/core/dictionaries/dictionaryWords'
import { PagedList } from '@/design/refresh/PagedList'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { type FilterSection, filterSections } from './filterSections'

export interface DramaPage {
  page: number
  size: number
}

const PAGE_SIZE = 10

/** The dramas that meet the chosen conditions, at most one of each section. */
export class DramaFilterController {
  /** By section; null for none. */
  @observable accessor selections: Record<string, string | null> = {}
  readonly dramas: PagedList<Episode> = new PagedList((page, options) =>
    this.loadDramas({ page, size: PAGE_SIZE }, this.conditions, options),
  )
  protected readonly dictType: string = 'dramaFilterCondition'
  private readonly page = find(OpenPage)

  /** The dictionaries may come after the page. */
  @computed get sections(): FilterSection[] {
    return filterSections(dictionaryWords.get(this.dictType) ?? [])
  }

  /** As the server takes them: in the order of the sections, whichever was chosen first. */
  @computed get conditions(): string {
    return this.sections.flatMap(({ key }) => this.selections[key] ?? []).join(',')
  }

  onInit() {
    this.page.keep(this, z.object({ selections: z.record(z.string(), z.nullable(z.string())) }))
    reaction(
      () => this.conditions,
      () => {
        // No drama stands under conditions that it was not found by.
        this.dramas.clear()
        void this.dramas.reload()
      },
      { signal: this.page.signal, fireImmediately: true },
    )
  }

  /** The chosen value once more takes the choice back. */
  toggleSelection(section: string, value: string | null) {
    this.selections[section] = this.selections[section] === value ? null : value
  }

  protected loadDramas(page: DramaPage, targetList: string, options: CallOptions): Promise<PageOf<Episode>> {
    return Apis.dramaInfoPageDramaV4({ ...page, targetList }, options)
  }
}
