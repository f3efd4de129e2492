const FLASH = [{ background: 'rgb(125 99 232 / 18%)' }, { background: 'transparent' }]

/** Lets the row of a message light up, so that the eye finds what the list has just moved to. */
export function flashMessage(list: Element, clientMsgID: string) {
  const row = list.querySelector(`[data-message="${CSS.escape(clientMsgID)}"]`)
  row?.animate(FLASH, { duration: 1600, easing: 'ease-in' })
}
