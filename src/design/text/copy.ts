import { toast } from '@/design/overlay/feedback'
import { StrRes } from '@/design/strings/StrRes'
import { clipboard } from '@/platform/clipboard'

/** Puts a text on the clipboard and says so. */
export async function copy(text: string) {
  await clipboard.write(text)
  toast(StrRes.copySuccessfully)
}
