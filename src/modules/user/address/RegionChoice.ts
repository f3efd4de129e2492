import { computed, observable, observableShallow } from 'mobx'
import { Apis } from '@/api/Apis'
import type { Region } from '@/api/records/user/Region'
import { Newest } from '@/platform/state/Newest'
import { firstLetter } from '@/platform/text/firstLetter'

/** Below the fourth level nobody needs to ask. */
const LEVELS = 4

interface LettersRegions {
  letter: string
  regions: Region[]
}

/** Choosing a region from the province down, until there is nothing below it. */
export class RegionChoice {
  /** One region a level. */
  @observableShallow accessor chosen: Region[]
  /** The level that is on the screen, from 0 for the provinces. */
  @observable accessor level = 0
  /** Its regions by the first letter of their names. */
  @observableShallow accessor groups: LettersRegions[] = []
  private readonly newest = new Newest()

  constructor(
    chosen: Region[],
    private readonly onDone: (regions: Region[]) => void,
  ) {
    this.chosen = chosen
  }

  /** What stands on the tabs; the last one is for the level not chosen yet. */
  @computed get tabs(): string[] {
    const names = this.chosen.map(({ regionName }) => regionName)
    return this.level < names.length ? names : [...names, '请选择']
  }

  /** Shows the level of the last choice so far. */
  start() {
    return this.open(Math.max(0, this.chosen.length - 1))
  }

  async open(level: number) {
    const groups = await this.newest.of(this.load(this.chosen.slice(0, level)))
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

  /** The regions right below the last of these. */
  private async load(parents: Region[]): Promise<LettersRegions[]> {
    if (parents.length >= LEVELS) return []
    const id = parents.at(-1)?.regionCode ?? 0
    const regions = await Apis.baseCommArea({ type: parents.length + 1, id })
    const groups = new Map<string, Region[]>()
    for (const region of regions) {
      const letter = firstLetter(region.regionName)
      groups.set(letter, [...(groups.get(letter) ?? []), region])
    }
    return [...groups].sort(([a], [b]) => (a < b ? -1 : 1)).map(([letter, regions]) => ({ letter, regions }))
  }
}
