import { toast } from '@/design/overlay/feedback'
import { whileLoading } from '@/design/overlay/whileLoading'
import { imTexts } from '@/design/strings/imTexts'
import { download } from '@/platform/files'
import { saveToPhone } from '@/platform/saveToPhone'

/** Saves a picture or video to the phone and tells the user whether that worked. `source` is a file or an address. */
export async function saveToGallery(source: File | string, status?: string) {
  const save = async () => {
    const file = typeof source === 'string' ? await download(source) : source
    const name = typeof source === 'string' ? source.split('?')[0]!.split('/').at(-1)! : source.name
    return { name, result: await saveToPhone(file, name) }
  }
  try {
    const { name, result } = await whileLoading(save, { text: status })
    if (result !== 'offered')
      toast(result === 'saved' ? `${imTexts.saveSuccessfully}:${name}` : imTexts.saveFailed)
  } catch (error) {
    console.warn('Saving to the gallery:', error)
    toast(imTexts.saveFailed)
  }
}
