import { type ShareContent, share } from '@/platform/share/share'
import { Helper } from '@/x_app_design/overlay/Helper'

export const ShareUtil = {
  /** Opens the phone's share sheet and says how it went. */
  async share(content: ShareContent) {
    const result = await share(content)
    Helper.toast(result === 'success' ? '分享成功' : '分享失败')
  },
}
