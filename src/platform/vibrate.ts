/** Phones without a motor, and pages that nobody has touched yet, stay still. */
export const vibrate = (ms: number) => void globalThis.navigator?.vibrate?.(ms)
