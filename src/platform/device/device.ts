interface AgentData {
  platform: string
  getHighEntropyValues(hints: string[]): Promise<{ model?: string; platformVersion?: string }>
}

interface DeviceInfo {
  osType: string
  osVersion: string
  brand: string
  model: string
}

const unknown: DeviceInfo = { osType: '', osVersion: '', brand: '', model: '' }

/** The phone that the application runs on. */
export const device = {
  /** Brand and model. Only Android phones tell them. */
  async info(): Promise<DeviceInfo> {
    const browser = globalThis.navigator as (Navigator & { userAgentData?: AgentData }) | undefined
    const agent = browser?.userAgentData
    if (agent?.platform === 'Android') {
      const { model = '', platformVersion = '' } = await agent.getHighEntropyValues([
        'model',
        'platformVersion',
      ])
      return { ...unknown, osType: 'Android', osVersion: platformVersion, model }
    }
    const [, osVersion, model = ''] = /Android ([\d.]+)(?:; ([^;)]+))?/.exec(browser?.userAgent ?? '') ?? []
    return osVersion ? { ...unknown, osType: 'Android', osVersion, model } : unknown
  },
}
