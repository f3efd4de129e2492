import { capture } from '@/platform/capture/capture'
import { Helper } from '@/x_app_design/overlay/Helper'
import { ShareUtil } from './ShareUtil'

/** A picture that recommends something to others. */
export const Poster = {
  /** Takes it from the screen. Where that fails the user is told, and there is none. */
  async draw(view: HTMLElement): Promise<Blob | null> {
    const endLoading = Helper.showLoading('正在生成海报...')
    const picture = await capture(view)
    endLoading()
    if (!picture) Helper.toast('海报生成失败')
    return picture
  },

  /** Hands it to the phone's share sheet. */
  share(picture: Blob) {
    void ShareUtil.share({ files: [new File([picture], `poster_${Date.now()}.png`, { type: 'image/png' })] })
  },
}
