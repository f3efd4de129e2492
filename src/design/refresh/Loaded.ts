import { observableRef } from 'mobx'
import { retries } from './retries'

/** What a request should know of the load that it is for; the endpoints take it as it is. */
export interface LoadOptions {
  signal: AbortSignal
  /**
   * True if the client needn't tell the user of a failure: nobody waits for the load, or the page shows the failure
   * itself.
   */
  quiet: boolean
  /** The page shows a placeholder, so the loading indicator needn't cover the screen. */
  loading: false
}

/**
 * The record that a page is about: on its way, there, or failed. The newest load counts, whatever comes last; requests
 * end with the page, whose signal it takes; and what failed is asked for again when the network is back and after a
 * login. `LoadedView` shows it. For a list that arrives page by page there is `PagedList`.
 *
 *     readonly order = new Loaded((options) => Apis.orderInfoDetails({ id: this.id }, options), this.page.signal)
 */
export class Loaded<T> {
  /** null until it has arrived. It stays while it is loaded anew, and if that fails. */
  @observableRef accessor value: T | null = null
  /** The error of the last load; null while another load is under way. */
  @observableRef accessor failure: unknown = null
  private request = 0

  constructor(
    private readonly fetch: (options: LoadOptions) => Promise<T>,
    private readonly signal: AbortSignal,
  ) {
    retries.follow(() => this.failure !== null && this.renew(), signal)
  }

  /** For somebody who waits: a failure is told, by the page as long as it is empty. Answers whether it succeeded. */
  reload(): Promise<boolean> {
    return this.load(this.value === null)
  }

  /** Something about it has changed, and nobody has asked: if it fails, the page stays as it is. */
  renew(): Promise<boolean> {
    return this.load(true)
  }

  /** Removes the value and drops a running load, because another record is wanted. */
  clear() {
    this.request++
    this.value = null
    this.failure = null
  }

  private async load(quiet: boolean): Promise<boolean> {
    const request = ++this.request
    const isWanted = () => request === this.request && !this.signal.aborted
    this.failure = null
    try {
      const value = await this.fetch({ signal: this.signal, quiet, loading: false })
      if (isWanted()) this.value = value
      return true
    } catch (error) {
      if (!isWanted()) return false
      console.warn('A record did not arrive:', error)
      this.failure = error
      return false
    }
  }
}
