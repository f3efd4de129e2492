import { settings } from '@/settings'

export type CompanionApp = 'wechat' | 'alipay'

/** Whether the phone has this application. In a browser only the local server brings them along. */
export async function isInstalled(app: CompanionApp): Promise<boolean> {
  try {
    const answer = await fetch(`${settings.companionUrl}/apps/installed`)
    const apps: unknown = await answer.json()
    return Array.isArray(apps) && apps.includes(app)
  } catch {
    return false
  }
}
