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

  getDictInfo(type: string): Dictionary[] | null {
    return this.dictionaries[type] ?? null
  }

  /** The gender with this value; the number 1 isn't the text "1". */
  getDictItem(value: unknown): Dictionary | null {
    return this.getDictInfo('gender')?.find((entry) => entry.value === value) ?? null
  }
}
