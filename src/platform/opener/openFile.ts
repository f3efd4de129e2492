import { standsAlone } from '../device/standsAlone'
import { saveToPhone } from '../saveToPhone'

export type OpenResult = 'done' | 'noApp' | 'notFound'

/**
 * Types that a browser can show without running them. HTML and SVG aren't among them: they would run as this
 * application.
 */
const SHOWN = /^(application\/pdf|text\/plain|image\/(png|jpeg|gif|webp|bmp)|(audio|video)\/[\w.+-]+)$/

/** Hands a file to an application that can show it. What the browser can't show, it hands to the phone. */
export async function openFile(file: File | undefined): Promise<OpenResult> {
  if (!file) return 'notFound'
  if (SHOWN.test(file.type) && !standsAlone()) {
    const address = URL.createObjectURL(file)
    const opened = window.open(address, '_blank')
    setTimeout(() => URL.revokeObjectURL(address), 60_000)
    if (opened) {
      opened.opener = null
      return 'done'
    }
  }
  return (await saveToPhone(file, file.name)) === 'failed' ? 'noApp' : 'done'
}
