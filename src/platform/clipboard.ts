export const clipboard = {
  /** Copies a text. Fails if the browser refuses. */
  async write(text: string) {
    // Pages that came unencrypted have no clipboard of their own: they copy a selection.
    if (navigator.clipboard) return navigator.clipboard.writeText(text)
    const field = document.createElement('textarea')
    field.value = text
    field.readOnly = true
    document.body.append(field)
    field.select()
    const done = document.execCommand('copy')
    field.remove()
    if (!done) throw new Error('The browser refused to copy')
  },
}
