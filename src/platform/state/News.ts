/** What open pages tell each other of things that belong to the user, such as their orders. */
export class News<Told extends unknown[]> {
  private readonly listeners = new Set<(...news: Told) => void>()

  tell(...news: Told) {
    for (const listener of [...this.listeners]) listener(...news)
  }

  /** Adds a listener until `signal` aborts. */
  follow(listener: (...news: Told) => void, signal: AbortSignal) {
    this.listeners.add(listener)
    signal.addEventListener('abort', () => this.listeners.delete(listener))
  }
}
