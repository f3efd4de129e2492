import { settings } from '@/settings'

type CompanionApp = 'wechat' | 'alipay' | 'google' | 'apple' | 'baidu' | 'amap' | 'tencent'

/** Picks out the applications that are installed on the phone. In a browser the local server says which ones are. */
export async function installedOf<App extends CompanionApp>(apps: readonly App[]): Promise<App[]> {
  try {
    const answer = await fetch(`${settings.companionUrl}/apps/installed`)
    const installed: unknown = await answer.json()
    return Array.isArray(installed) ? apps.filter((app) => installed.includes(app)) : []
  } catch {
    return []
  }
}

export const isInstalled = async (app: CompanionApp) => (await installedOf([app])).length > 0
