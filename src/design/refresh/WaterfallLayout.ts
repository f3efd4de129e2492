interface Tile<T> {
  /** A number that identifies the tile's item: another item at the same place gets another key. */
  key: number
  item: T
  column: number
  top: number
  height: number
  isMeasured: boolean
}

/**
 * Where the tiles of a waterfall stand, in real pixels: each in the column that is the shortest so far. A tile counts
 * with the usual height until its own is known.
 */
export class WaterfallLayout<T> {
  tiles: Tile<T>[] = []
  height = 0
  private usualHeight = 280
  private made = 0

  constructor(
    private readonly columns: number,
    private readonly gap: () => number,
  ) {}

  /** Tiles at the beginning that are the same as before keep their heights. */
  setItems(items: readonly T[]) {
    const firstNew = items.findIndex((item, index) => item !== this.tiles[index]?.item)
    const same = firstNew < 0 ? items.length : firstNew
    if (same === items.length && same === this.tiles.length) return
    const fresh = items.slice(same).map((item) => ({
      key: this.made++,
      item,
      column: 0,
      top: 0,
      height: this.usualHeight,
      isMeasured: false,
    }))
    this.tiles = [...this.tiles.slice(0, same), ...fresh]
    this.place()
  }

  /** Takes the real heights of some tiles, by their indexes. */
  measure(heights: ReadonlyMap<number, number>) {
    for (const [index, height] of heights) {
      Object.assign(this.tiles[index]!, { height, isMeasured: true })
      this.usualHeight = height
    }
    this.place()
  }

  /** Forgets all heights, because the tiles have got another width. */
  forgetHeights() {
    for (const tile of this.tiles) tile.isMeasured = false
    this.place()
  }

  /** The tiles that touch the stretch between two heights: the first, and the one after the last. */
  between(from: number, to: number): [first: number, end: number] {
    const end = this.tiles.findIndex(({ top }) => top >= to)
    const first = this.tiles.findIndex(({ top, height }) => top + height > from)
    return [first < 0 ? this.tiles.length : first, end < 0 ? this.tiles.length : end]
  }

  private place() {
    const gap = this.gap()
    const ends = Array.from({ length: this.columns }, () => 0)
    for (const tile of this.tiles) {
      tile.top = Math.min(...ends)
      tile.column = ends.indexOf(tile.top)
      ends[tile.column] = tile.top + tile.height + gap
    }
    this.height = Math.max(0, Math.max(...ends) - gap)
  }
}
