/** What a registration is found by: a class, abstract ones included. */
export type Type<T> = abstract new (...args: never[]) => T

/** Hooks that a registered object may have; all are optional. */
export interface Lifecycle {
  /** Right after creation. `find` and `put` still mean the object's own scope here. */
  onInit?(): void
  /** After the first frame of the page that the object belongs to. */
  onReady?(): void
  /** The page has gone: end what was started. */
  onClose?(): void
}

interface Registration {
  /** Makes the object; undefined if the object was registered ready-made. */
  make?: () => unknown
  value?: unknown
  state: 'waiting' | 'making' | 'made'
}

/**
 * The objects of one life: a page's, the account's or the process's. What it doesn't hold is looked up in its parent.
 */
export class Scope {
  /** The scope in which an object is being made at the moment. */
  static current: Scope | null = null

  private readonly registrations = new Map<Type<unknown>, Registration>()
  private readonly made: Lifecycle[] = []
  private shown = false
  isClosed = false

  constructor(
    readonly name: string,
    private readonly parent?: Scope,
  ) {}

  /** Registers an object that exists already. */
  put<T extends object>(type: Type<T>, value: T): T {
    this.registrations.set(type, { value, state: 'made' })
    this.start(value)
    return value
  }

  /** Registers an object that is made when it is first looked up. */
  lazyPut<T extends object>(type: Type<T>, make?: () => T) {
    this.registrations.set(type, { make: make ?? (() => new (type as new () => T)()), state: 'waiting' })
  }

  has(type: Type<unknown>): boolean {
    return this.registrations.has(type) || (this.parent?.has(type) ?? false)
  }

  find<T>(type: Type<T>): T {
    const registration = this.registrations.get(type)
    if (!registration) {
      if (this.parent) return this.parent.find(type)
      throw new Error(
        `${type.name} is not registered. A page's own objects are found in field initialisers, onInit and views; a call in a later method looks in the account and the process only.`,
      )
    }
    if (registration.state === 'making') throw new Error(`${type.name} needs itself while it is being made`)
    if (registration.state === 'waiting') {
      registration.state = 'making'
      try {
        registration.value = this.run(registration.make!)
        registration.state = 'made'
      } finally {
        if (registration.state === 'making') registration.state = 'waiting'
      }
      this.start(registration.value as Lifecycle)
    }
    return registration.value as T
  }

  /** Runs `work` with this scope as the one that `find`, `put`, `lazyPut` and `has` use. */
  run<T>(work: () => T): T {
    const outer = Scope.current
    Scope.current = this
    try {
      return work()
    } finally {
      Scope.current = outer
    }
  }

  /** The first frame stands on the screen. */
  ready() {
    if (this.shown || this.isClosed) return
    this.shown = true
    for (const object of [...this.made]) this.run(() => object.onReady?.())
  }

  /**
   * Ends the scope. Its objects can still be found: the page's views go on drawing while the page leaves the screen.
   */
  close() {
    if (this.isClosed) return
    this.isClosed = true
    for (const object of this.made.splice(0).reverse()) {
      try {
        object.onClose?.()
      } catch (error) {
        console.error(`Closing ${this.name}:`, error)
      }
    }
  }

  /** Ends all that was made. What is registered with a way to make it is made anew when it is next looked up. */
  protected restart() {
    this.close()
    this.isClosed = false
    for (const [type, { make }] of this.registrations) {
      if (make) this.registrations.set(type, { make, state: 'waiting' })
      else this.registrations.delete(type)
    }
  }

  private start(object: Lifecycle) {
    // The scope has ended: nobody would call `onClose` on the object.
    if (this.isClosed) return
    this.made.push(object)
    this.run(() => object.onInit?.())
    if (this.shown) setTimeout(() => !this.isClosed && this.run(() => object.onReady?.()))
  }
}
