import { server } from './server'

/**
 * Opens the page of a payment application and taps a choice. Gives what that page answers to our application, or its
 * refusal.
 */
export async function tapInPayApp(address: string, outcome: string) {
  const shown = await (await fetch(server.url + address)).text()
  const form = /action="([^"]+)"/.exec(shown)?.[1]
  if (!form) return shown
  const body = new URLSearchParams({ outcome, from: address.includes('alipay') ? 'alipay' : 'wechat' })
  const end = await (await fetch(server.url + form, { method: 'POST', body })).text()
  return JSON.parse(/postMessage\((\{.*\}), '\*'\)/.exec(end)![1]!).response
}
