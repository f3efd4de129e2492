/** Makes the phone vibrate. Nothing happens on devices that can't, and before the first tap on a page. */
export const vibrate = (ms: number) => void globalThis.navigator?.vibrate?.(ms)
