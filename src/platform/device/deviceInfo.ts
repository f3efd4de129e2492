interface AgentData {
  platform: string
  getHighEntropyValues(hints: string[]): Promise<{ model?: string; platformVersion?: string }>
}

interface DeviceInfo {
  osType: string
  osVersion: string
  model: string
}

/** System and model of the phone. Only Android phones tell them: for others all is empty. */
export async function deviceInfo(): Promise<DeviceInfo> {
  const browser = globalThis.navigator as (Navigator & { userAgentData?: AgentData }) | undefined
  const agent = browser?.userAgentData
  if (agent?.platform === 'Android') {
    const { model = '', platformVersion = '' } = await agent.getHighEntropyValues([
      'model',
      'platformVersion',
    ])
    return { osType: 'Android', osVersion: platformVersion, model }
  }
  const [, osVersion = '', model = ''] =
    /Android ([\d.]+)(?:; ([^;)]+))?/.exec(browser?.userAgent ?? '') ?? []
  return { osType: osVersion && 'Android', osVersion, model }
}
