import { Codes } from '@/core/codes/Codes'
import { openQrScanner } from '@/core/codes/openQrScanner'
import { LoginSession } from '@/core/session/LoginSession'
import { savePicture } from '@/core/sharing/savePicture'
import { toast } from '@/design/overlay/feedback'
import { capture } from '@/platform/capture'
import { OpenPage, type RouteArgs } from '@/platform/navigation'
import { find } from '@/platform/registry'

/** The width of the saved picture in pixels, on every screen. */
const WIDTH = 512

/** The user's own QR code. Others scan it to find the user. */
export class QrCodeController {
  private readonly session = find(LoginSession)
  private readonly page = find(OpenPage)

  constructor(private readonly source: RouteArgs<'/user/qr_code'>) {}

  get userInfo() {
    return this.session.userInfo
  }

  get text() {
    return Codes.ofUser(this.userInfo?.id ?? '')
  }

  /**
   * This page and the scanner open each other. If the scanner opened this page, closing it leads back without a second
   * scanner.
   */
  async scan() {
    if (this.source === 'qr_code') this.page.close()
    else await openQrScanner('qr_code')
  }

  async save(code: HTMLElement) {
    const picture = await capture(code, WIDTH)
    if (!picture) return toast('生成图片失败')
    await savePicture(picture, `image_${Date.now()}.png`)
  }
}
