import { observable, reaction } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import type { Episode } from '@/api/records/drama/Episode'
import { Loaded } from '@/design/refresh/Loaded'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'

const LENGTH = 20

/** Three rankings ("boards") of dramas, each with the same categories. */
export class DramaRankingListController {
  /** The index of the shown board, which is also the server's number for it. */
  @observable accessor selectedRankIndex = 0
  /** The chosen category of each board. A board that slides out of sight keeps its own, and so its content. */
  @observable accessor categoryIndexes = [0, 0, 0]
  private readonly page = find(OpenPage)
  readonly categories = new Loaded((options) => Apis.dramaInfoCategoryV1(options), this.page.signal)
  /** The dramas by board and category, so that a late answer never shows under another choice. */
  private readonly boards = new Map<string, Loaded<Episode[]>>()

  get selectedCategoryIndex() {
    return this.categoryIndexes[this.selectedRankIndex]!
  }

  onInit() {
    this.page.keep(this, z.object({ selectedRankIndex: z.int(), categoryIndexes: z.array(z.int()) }))
    // If the categories can't be loaded, the boards show all dramas.
    reaction(
      () => this.categories.value ?? this.categories.failure,
      (settled) => settled !== null && this.selectCategory(this.selectedCategoryIndex),
      { signal: this.page.signal },
    )
    void this.categories.reload()
  }

  /** Shows a board, always with its first category. */
  selectRank(index: number) {
    if (index === this.selectedRankIndex) return
    this.selectedRankIndex = index
    this.selectCategory(0)
  }

  selectCategory(index: number) {
    this.categoryIndexes[this.selectedRankIndex] = index
    void this.boardOf(this.selectedRankIndex).reload()
  }

  boardOf(rankType: number): Loaded<Episode[]> {
    const categoryId = this.categories.value?.[this.categoryIndexes[rankType]!]?.id
    const key = `${rankType} ${categoryId}`
    const known = this.boards.get(key)
    if (known) return known
    const query = { page: 1, size: LENGTH, rankType, ...(categoryId && { categoryId }) }
    const board = new Loaded((options) => Apis.dramaInfoRank(query, options), this.page.signal)
    this.boards.set(key, board)
    return board
  }
}
