import { settings } from '@/settings'

type CompanionApp = 'wechat' | 'alipay' | 'google' | 'apple' | 'baidu' | 'amap' | 'tencent'

/** Those of these applications that the phone has. In a browser only the local server brings them along. */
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
