/** Of several loads of the same thing only the newest counts: `const user = await this.newest.of(loadUser(id))`. */
export class Newest {
  private current: object | null = null

  /** Answers undefined when a newer load has begun meanwhile, whether this one came or failed. */
  async of<T>(load: Promise<T>): Promise<T | undefined> {
    const own = {}
    this.current = own
    try {
      const answer = await load
      if (own === this.current) return answer
    } catch (error) {
      if (own === this.current) throw error
    }
  }

  /** Drops the load that is under way: its answer won't count. */
  drop() {
    this.current = null
  }
}
