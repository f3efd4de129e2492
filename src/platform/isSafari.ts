/** Also any other browser on an iPhone. */
export const isSafari = Boolean(globalThis.navigator?.vendor?.startsWith('Apple'))
