import { tellSaved } from '@/core/sharing/tellSaved'
import { whileLoading } from '@/design/overlay/whileLoading'
import { imTexts } from '@/design/strings/imTexts'
import { download } from '@/platform/files'
import { saveToPhone } from '@/platform/saveToPhone'

/** Saves a picture or video to the phone and tells the user whether that worked. `source` is a file or an address. */
export async function saveToGallery(source: File | string, status?: string) {
  const name = typeof source === 'string' ? source.split('?')[0]!.split('/').at(-1)! : source.name
  const texts = { saved: `${imTexts.saveSuccessfully}:${name}`, failed: imTexts.saveFailed }
  const save = async () => saveToPhone(typeof source === 'string' ? await download(source) : source, name)
  await tellSaved(whileLoading(save, { text: status }), texts)
}
