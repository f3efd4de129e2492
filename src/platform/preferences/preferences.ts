/** The key-value store for settings and small copies: text, numbers, flags and plain data. Never for secrets. */
class Preferences {
  private readonly memory = new Map<string, string>()

  get<T>(key: string): T | undefined {
    const text = this.read(key)
    if (text === null) return undefined
    try {
      return JSON.parse(text) as T
    } catch {
      return undefined
    }
  }

  /** Fails when the store is full or closed. */
  set(key: string, value: unknown) {
    const text = JSON.stringify(value)
    if (typeof localStorage === 'undefined') this.memory.set(key, text)
    else localStorage.setItem(key, text)
  }

  remove(key: string) {
    if (typeof localStorage === 'undefined') this.memory.delete(key)
    else localStorage.removeItem(key)
  }

  /** For tests. */
  clear() {
    this.memory.clear()
    if (typeof localStorage !== 'undefined') localStorage.clear()
  }

  private read(key: string): string | null {
    if (typeof localStorage === 'undefined') return this.memory.get(key) ?? null
    return localStorage.getItem(key)
  }
}

export const preferences = new Preferences()
