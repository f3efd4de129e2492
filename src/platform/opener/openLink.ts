/** Opens a web page outside the application. An address of any other kind opens nothing. */
export function openLink(address: string) {
  if (/^https?:\/\//i.test(address)) window.open(address, '_blank', 'noopener,noreferrer')
}
