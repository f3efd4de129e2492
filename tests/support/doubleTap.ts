import type { Locator } from 'playwright-core'

/** Taps twice, as impatient people do. The second tap hits whatever is in that place by then. */
export async function doubleTap(target: Locator) {
  await target.tap({ trial: true })
  const { x, y, width, height } = (await target.boundingBox())!
  const { touchscreen } = target.page()
  const tap = () => touchscreen.tap(x + width / 2, y + height / 2)
  await Promise.all([tap(), tap()])
}
