import { toast } from '@/design/overlay/feedback'
import { saveToPhone } from '@/platform/saveToPhone'

/** Saves a picture to the phone and says how it went. */
export async function savePicture(picture: Blob, name: string) {
  const result = await saveToPhone(picture, name)
  if (result !== 'offered') toast(result === 'saved' ? '图片已保存到相册' : '保存失败')
}
