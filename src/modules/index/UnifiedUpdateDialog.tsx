/*
 * Asks whether to update and opens the download address on consent. Missing texts get defaults,
 * and the answer itself is not passed back to the caller.
 */
import type { AppVersionVo } from '@/api/records/AppVersionVo'
import { launcher } from '@/platform/launcher/launcher'
import { XCustomDialog } from '@/x_app_design/dialog/XCustomDialog'

/** Offers a newer version of the application. */
export const UnifiedUpdateDialog = {
  async show({ versionName, functionDesc, downloadUrl }: AppVersionVo) {
    const wantsIt = await XCustomDialog.show({
      title: `更新程序 V${versionName ?? '新版本'}`,
      message: functionDesc ?? '发现新版本，是否更新?',
      cancelText: '稍后更新',
      confirmText: '立即更新',
      dismissible: false,
    })
    // Without an address, consent has no effect. Opening is not waited for.
    if (wantsIt && downloadUrl) void launcher.open(downloadUrl)
  },
}
