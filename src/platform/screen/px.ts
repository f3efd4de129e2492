const DESIGN_WIDTH = 375
/** Wider screens show the application this wide, in their middle; the build's style sheets hold the same number. */
const MAX_WIDTH = 480

// Asked each time, the browser would first lay out all that has just changed.
let screenWidth = globalThis.innerWidth ?? DESIGN_WIDTH
globalThis.addEventListener?.('resize', () => {
  screenWidth = globalThis.innerWidth
})

/** A length of the 375-wide design in real pixels. Only for computed lengths: in style sheets the build does it. */
export const px = (units: number) => (units * Math.min(screenWidth, MAX_WIDTH)) / DESIGN_WIDTH
