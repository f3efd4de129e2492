import { toast } from '@/design/overlay/feedback'
import { whileLoading } from '@/design/overlay/whileLoading'
import { capture } from '@/platform/capture'
import { share } from '@/platform/share'
import { savePicture } from './savePicture'

/** A picture that recommends something to others. */
export const Poster = {
  /** Makes a picture of a view on the screen. If that fails, the user is told and the answer is null. */
  async draw(view: HTMLElement): Promise<Blob | null> {
    const picture = await whileLoading(() => capture(view), { text: '正在生成海报...' })
    if (!picture) toast('海报生成失败')
    return picture
  },

  /**
   * Opens the phone's share sheet with the picture. Where there is no share sheet, the picture is saved to the phone,
   * so that the user can send it from there.
   */
  async share(picture: Blob) {
    const file = new File([picture], `poster_${Date.now()}.png`, { type: 'image/png' })
    const result = await share({ files: [file] })
    if (result === 'unavailable') await savePicture(file, file.name)
    else toast(result === 'success' ? '分享成功' : '分享失败')
  },
}
