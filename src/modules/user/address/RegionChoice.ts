import { computed, observable, observableRef, observableShallow } from 'mobx'
import { Apis } from '@/api/Apis'
import type { CallOptions } from '@/api/Http'
import type { Region } from '@/api/records/user/Region'
import { Newest } from '@/platform/state/Newest'
import { firstLetter } from '@/platform/text/firstLetter'

/** Regions have four levels at most, so the server isn't asked for a fifth one. */
const LEVELS = 4

interface LettersRegions {
  letter: string
  regions: Region[]
}

/** The choice of a region, from the province down to the lowest level that there is. */
export class RegionChoice {
  /** The chosen regions, one for each level. */
  @observableShallow accessor chosen: Region[]
  /** The level whose regions are shown; 0 is the provinces. */
  @observable accessor level = 0
  /** The regions of the shown level, grouped by the first letter of their names; null until the first ones are there. */
  @observableShallow accessor groups: LettersRegions[] | null = null
  /** Why there are none. */
  @observableRef accessor failure: unknown = null
  private readonly newest = new Newest()

  constructor(
    chosen: Region[],
    private readonly onDone: (regions: Region[]) => void,
  ) {
    this.chosen = chosen
  }

  /** The labels of the tabs: the chosen regions, and one tab for the next level. */
  @computed get tabs(): string[] {
    const names = this.chosen.map(({ regionName }) => regionName)
    return this.level < names.length ? names : [...names, '请选择']
  }

  /** Shows the level of the last chosen region. */
  async start() {
    this.failure = null
    try {
      await this.open(Math.max(0, this.chosen.length - 1), { quiet: true })
    } catch (error) {
      this.failure = error
    }
  }

  async open(level: number, options?: CallOptions) {
    const groups = await this.newest.of(this.load(this.chosen.slice(0, level), options))
    if (groups) this.show(level, groups)
  }

  async choose(region: Region) {
    const chosen = [...this.chosen.slice(0, this.level), region]
    const groups = await this.newest.of(this.load(chosen))
    if (!groups) return
    this.chosen = chosen
    if (groups.length) this.show(chosen.length, groups)
    else this.onDone(chosen)
  }

  private show(level: number, groups: LettersRegions[]) {
    this.level = level
    this.groups = groups
  }

  /** Loads the regions that belong to the last of `parents`. */
  private async load(parents: Region[], options?: CallOptions): Promise<LettersRegions[]> {
    if (parents.length >= LEVELS) return []
    const id = parents.at(-1)?.regionCode ?? 0
    const regions = await Apis.baseCommArea({ type: parents.length + 1, id }, options)
    const groups = new Map<string, Region[]>()
    for (const region of regions) {
      const letter = firstLetter(region.regionName)
      groups.set(letter, [...(groups.get(letter) ?? []), region])
    }
    return [...groups].sort(([a], [b]) => (a < b ? -1 : 1)).map(([letter, regions]) => ({ letter, regions }))
  }
}
