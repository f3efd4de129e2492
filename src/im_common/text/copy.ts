import { clipboard } from '@/platform/clipboard/clipboard'
import { Helper } from '@/x_app_design/overlay/Helper'
import { StrRes } from '@/x_app_design/strings/StrRes'

/** Puts a text on the clipboard and says so. */
export async function copy(text: string) {
  await clipboard.write(text)
  Helper.toast(StrRes.copySuccessfully)
}
