import { observableRef } from 'mobx'
import * as z from 'zod/mini'
import { preferences } from '@/platform/preferences/preferences'

const MOST = 10

/** What was searched for on this device, each word once, the newest first. */
export class SearchHistory {
  @observableRef accessor words: readonly string[]

  constructor(private readonly key: string) {
    this.words = preferences.read(key, z.array(z.string())) ?? []
  }

  add(word: string) {
    this.write([word, ...this.words.filter((other) => other !== word)].slice(0, MOST))
  }

  clear() {
    this.write([])
  }

  private write(words: string[]) {
    this.words = words
    preferences.set(this.key, words)
  }
}
