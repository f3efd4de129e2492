export interface Point {
  x: number
  y: number
}

/** A browser that shows the application as on a phone, and what it has to be able to do. `Person` does the rest. */
export interface Phone {
  /** The browser's name and version. */
  readonly browser: string
  open(address: string): Promise<void>
  /** Runs a script in the page and gives its value. */
  run(script: string): Promise<unknown>
  /** Puts a finger on the screen, moves it over these points in this time and lifts it. */
  touch(path: Point[], ms: number): Promise<void>
  type(text: string): Promise<void>
  /** Takes a picture of the screen, as base64. */
  picture(): Promise<string>
  close(): Promise<void>
}

export const SCREEN = { width: 375, height: 812 }

/** A kind of browser. */
export interface Engine {
  readonly name: string
  /** The installed ones. */
  find(): string[]
  /** How to get one onto this machine. */
  readonly howToGet: string
  /** Opens one as a new phone. Addresses begin with this `url`. */
  start(binary: string, url: string): Promise<Phone>
}
