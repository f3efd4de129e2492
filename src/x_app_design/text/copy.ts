import { clipboard } from '@/platform/clipboard'
import { toast } from '@/x_app_design/overlay/feedback'
import { StrRes } from '@/x_app_design/strings/StrRes'

/** Puts a text on the clipboard and says so. */
export async function copy(text: string) {
  await clipboard.write(text)
  toast(StrRes.copySuccessfully)
}
