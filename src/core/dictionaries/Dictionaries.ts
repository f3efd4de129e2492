import { observableRef } from 'mobx'
import { Apis } from '@/api/Apis'
import type { Dictionary } from '@/api/records/Dictionary'

/** The server's lists of coded values, by their type: "gender", "mallServiceTag" and others. */
export class Dictionaries {
  @observableRef private accessor dictionaries: Record<string, Dictionary[] | null> = {}

  async load() {
    const dictionaries = await Apis.dictInfoData({ quiet: true })
    if (!Object.keys(dictionaries).length) throw new Error('The server has no dictionaries yet')
    this.dictionaries = dictionaries
  }

  /** The entries of a dictionary; none while the dictionaries are loading, and for an unknown type. */
  of(type: string): Dictionary[] {
    return this.dictionaries[type] ?? []
  }

  /** What a gender is called; the number 1 isn't the text "1". */
  genderText(value: unknown): string | null {
    return this.of('gender').find((entry) => entry.value === value)?.name ?? null
  }
}
