import { computed, observableRef } from 'mobx'
import { preferences } from '@/platform/preferences/preferences'
import { type Texts, zh } from './zh'

type Code = 'zh' | 'en'

/** The stored choice; any other value, or none, follows the phone. */
const CHOSEN: Record<number, Code | undefined> = { 1: 'zh', 2: 'en' }

/** The language of the messaging part. Chinese is always there; English is fetched when it is needed. */
class Language {
  @observableRef accessor texts: Texts = zh
  private wanted: Code = 'zh'
  /** Settles when the texts of the language in force are here. */
  ready = Promise.resolve()

  constructor() {
    globalThis.addEventListener?.('languagechange', () => this.follow())
    this.follow()
  }

  @computed get isChinese() {
    return this.texts === zh
  }

  /** Takes up the stored choice, else the phone's language; whoever reads no Chinese gets English. */
  follow(): Promise<void> {
    const device = globalThis.navigator?.language ?? 'zh'
    this.wanted = CHOSEN[preferences.get<number>('language') ?? 0] ?? (/^zh\b/i.test(device) ? 'zh' : 'en')
    this.ready = this.load(this.wanted)
    return this.ready
  }

  private async load(code: Code) {
    try {
      const texts = code === 'zh' ? zh : (await import('./en')).en
      if (code === this.wanted) this.texts = texts
    } catch (error) {
      console.warn('The English texts did not arrive:', error)
    }
  }
}

export const language = new Language()
