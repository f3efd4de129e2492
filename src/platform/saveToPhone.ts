import { isSafari } from './device/isSafari'
import { standsAlone } from './device/standsAlone'
import { share } from './share'

/** `offered`: the phone has asked what to do with the file, and nobody is told what the user chose. */
export type SaveResult = 'saved' | 'offered' | 'failed'

/** Saves pictures, videos and other files to the phone: they appear in its gallery and downloads. */
export async function saveToPhone(bytes: Blob, name: string): Promise<SaveResult> {
  if (!bytes.size) return 'failed'
  const file = new File([bytes], name, { type: bytes.type })
  // What an iPhone downloads lies among its files; its share sheet leads to the gallery. A Mac has no touch screen.
  const hasGallery = isSafari() && navigator.maxTouchPoints > 0
  const isForSheet = standsAlone() || (hasGallery && /^(image|video)\//.test(file.type))
  if (isForSheet && navigator.canShare?.({ files: [file] })) {
    // It doesn't open when the file came long after the tap. The next tap has it at once.
    return (await share({ files: [file] })) === 'unavailable' ? 'failed' : 'offered'
  }
  const address = URL.createObjectURL(file)
  const link = document.createElement('a')
  link.href = address
  link.download = name
  link.click()
  // The browser reads the file a moment after the click.
  setTimeout(() => URL.revokeObjectURL(address), 60_000)
  return 'saved'
}
