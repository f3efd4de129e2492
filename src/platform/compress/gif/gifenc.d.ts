/** What we use of the package, which comes without types. */
declare module 'gifenc' {
  type Color = number[]

  export function quantize(rgba: Uint8ClampedArray, maxColors: number): Color[]
  /** For each pixel the nearest colour's place in the palette. */
  export function applyPalette(rgba: Uint8ClampedArray, palette: Color[]): Uint8Array

  interface FrameOptions {
    palette: Color[]
    delay: number
    /** 0 for ever, -1 once. */
    repeat: number
    transparent: boolean
    transparentIndex: number
    dispose: number
  }

  export function GIFEncoder(): {
    writeFrame(index: Uint8Array, width: number, height: number, options: FrameOptions): void
    finish(): void
    bytes(): Uint8Array<ArrayBuffer>
  }
}
