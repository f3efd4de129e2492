import { ServerParameters } from '@/core/parameters/ServerParameters'
import { toast } from '@/design/overlay/feedback'
import { weChat } from '@/platform/companion_apps/weChat'
import { find } from '@/platform/registry'
import { settings } from '@/settings'
import { dramaInvitation } from './dramaInvitation'

const MISSING = '请安装微信'

/** The application's way to WeChat. */
export const weChatAccess = {
  /** Whether WeChat can be opened; without it the user is told. */
  async checkInstalled(): Promise<boolean> {
    const isInstalled = await weChat.isInstalled()
    if (!isInstalled) toast(MISSING)
    return isInstalled
  },

  async openCustomerServiceChat(): Promise<{ success: boolean; message: string }> {
    if (!(await weChatAccess.checkInstalled())) return { success: false, message: MISSING }
    const config = find(ServerParameters).weChatConfig
    const corpId = config?.CORP_ID ?? settings.weChatCorpId
    const url = config?.WECHAT_CUSTOMER_SERVICE_URL ?? settings.weChatServiceUrl
    // Mini-programs expect this message even with a success.
    return { success: await weChat.openCustomerServiceChat(corpId, url), message: '微信客服打开失败' }
  },

  sharePictureToMoments: (picture: Blob) => share({ kind: 'picture', picture }, 'moments'),

  sharePictureToChat: (picture: Blob) => share({ kind: 'picture', picture }, 'chat'),

  shareDrama: (name: string) => share({ kind: 'page', ...dramaInvitation(name) }, 'chat'),
}

async function share(...what: Parameters<typeof weChat.share>) {
  if (await weChatAccess.checkInstalled()) await weChat.share(...what)
}
