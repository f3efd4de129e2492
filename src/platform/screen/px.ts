const DESIGN_WIDTH = 375
/** Wider screens show the application this wide, in their middle; the build's style sheets hold the same number. */
const MAX_WIDTH = 480

/** A length of the 375-wide design in real pixels. Only for computed lengths: in style sheets the build does it. */
export const px = (units: number) =>
  (units * Math.min(globalThis.innerWidth ?? DESIGN_WIDTH, MAX_WIDTH)) / DESIGN_WIDTH
