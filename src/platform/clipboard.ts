export const clipboard = {
  /** Copies a text. Fails if the browser refuses. */
  async write(text: string) {
    try {
      await navigator.clipboard.writeText(text)
    } catch {
      // Pages that came unencrypted have no clipboard, and other applications that show our pages keep it from them.
      copySelected(text)
    }
  },
}

/** The older way. Browsers allow it shortly after a tap, without a permission. */
function copySelected(text: string) {
  const field = document.createElement('textarea')
  field.value = text
  field.readOnly = true
  document.body.append(field)
  field.select()
  const done = document.execCommand('copy')
  field.remove()
  if (!done) throw new Error('The browser refused to copy')
}
