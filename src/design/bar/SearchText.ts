import { observable } from 'mobx'

const PAUSE_MS = 300

/**
 * What is written into a search field. `search` runs once its writer pauses, and at once when the field is empty again.
 */
export class SearchText {
  @observable accessor text = ''
  private pause?: ReturnType<typeof setTimeout>

  constructor(
    private readonly search: () => void,
    signal: AbortSignal,
  ) {
    signal.addEventListener('abort', () => clearTimeout(this.pause))
  }

  get keyword() {
    return this.text.trim()
  }

  write(text: string) {
    const { keyword } = this
    this.text = text
    if (this.keyword === keyword) return
    clearTimeout(this.pause)
    if (this.keyword) this.pause = setTimeout(this.search, PAUSE_MS)
    else this.search()
  }
}
