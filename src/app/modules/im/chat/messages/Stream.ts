/** News for any number of listeners; who comes later doesn't hear old ones. */
export class Stream<T> {
  private readonly listeners = new Set<(value: T) => void>()

  /** Gives the undo. */
  listen(listener: (value: T) => void): () => void {
    this.listeners.add(listener)
    return () => void this.listeners.delete(listener)
  }

  send(value: T) {
    for (const listener of [...this.listeners]) listener(value)
  }
}
