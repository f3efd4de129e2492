/** Opens a web page outside the application. An address of any other kind, or none that can be read, opens nothing. */
export function openLink(address: string) {
  if (/^https?:\/\//i.test(address) && URL.canParse(address))
    window.open(address, '_blank', 'noopener,noreferrer')
}
