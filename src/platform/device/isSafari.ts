/** Whether this is Safari, or another browser of an iPhone: they are all Safari underneath. */
export const isSafari = (): boolean => globalThis.navigator?.vendor?.startsWith('Apple') ?? false
