interface SaveResult {
  isSuccess: boolean
  /** What the file is called where it was saved. */
  filePath: string
}

/** Saves pictures, videos and other files to the phone: they appear in its gallery and downloads. */
export async function saveToPhone(file: Blob, name: string): Promise<SaveResult> {
  if (!file.size) return { isSuccess: false, filePath: name }
  const address = URL.createObjectURL(file)
  const link = document.createElement('a')
  link.href = address
  link.download = name
  link.click()
  // The browser reads the file a moment after the click.
  setTimeout(() => URL.revokeObjectURL(address), 60_000)
  return { isSuccess: true, filePath: name }
}
