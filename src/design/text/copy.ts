import { toast } from '@/design/overlay/feedback'
import { imTexts } from '@/design/strings/imTexts'
import { clipboard } from '@/platform/clipboard'

/** Puts a text on the clipboard and says so. */
export async function copy(text: string) {
  await clipboard.write(text)
  toast(imTexts.copySuccessfully)
}
