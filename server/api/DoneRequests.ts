/** How many are remembered: a request comes again within seconds. */
const KEPT = 1000

/**
 * What was done for requests that carry an id. Browsers send one again, on their own, when a connection that they have
 * used before dies without an answer, and people tap 保存 once more. Then nothing is done a second time: the answer is
 * what it would have been.
 */
export class DoneRequests {
  private readonly results = new Map<string, unknown>()

  /** Work that fails isn't remembered: it may succeed the next time. */
  once(id: string, work: () => unknown): unknown {
    if (this.results.has(id)) return this.results.get(id)
    const result = work()
    this.results.set(id, result)
    if (result instanceof Promise) result.catch(() => this.results.delete(id))
    if (this.results.size > KEPT) this.results.delete(this.results.keys().next().value!)
    return result
  }
}
