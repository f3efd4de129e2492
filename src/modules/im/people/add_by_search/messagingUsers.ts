import * as z from 'zod/mini'
import { failureText } from '@/api/failureText'
import { filled, listOf, raw, text } from '@/api/records/atoms'
import { FoundUser } from '@/api/records/FoundUser'
import { Messaging } from '@/core/messaging/Messaging'
import { toast } from '@/design/overlay/feedback'
import { messagingPreferences } from '@/modules/im/records/messagingPreferences'
import { find } from '@/platform/registry'
import { settings } from '@/settings'

const TIMEOUT_MS = 30_000
const PAGE_SIZE = 20

/** The token has expired, is malformed, isn't valid yet, or is unknown. */
const TOKEN_REFUSED = new Set([1501, 1503, 1504, 1505])

const ApiResp = z.object({ errCode: filled(z.int(), -1), errDlt: text, data: raw })
const Users = z.object({ users: listOf(FoundUser) })

/** The search for accounts on the messaging server. */
export const messagingUsers = {
  /** One page of the users that match the keyword, counted from 1. Empty after a failure, which the user has seen. */
  async searchUserFullInfo(keyword: string, pageNumber: number): Promise<FoundUser[]> {
    const body = { pagination: { pageNumber, showNumber: PAGE_SIZE }, keyword }
    return (await post('/user/search/full', body, Users))?.users ?? []
  },
}

/** The `data` of the answer; null after a failure. */
async function post<T>(path: string, body: object, payload: z.ZodMiniType<T>): Promise<T | null> {
  try {
    const answer = await fetch(settings.imAuthUrl + path, {
      method: 'POST',
      headers: {
        'content-type': 'application/json',
        operationID: String(Date.now()),
        token: messagingPreferences.loginCertificate?.imToken ?? '',
      },
      body: JSON.stringify(body),
      signal: AbortSignal.timeout(TIMEOUT_MS),
    })
    if (!answer.ok) throw new Error(`HTTP ${answer.status}`)
    const { errCode, errDlt, data } = z.parse(ApiResp, await answer.json())
    if (errCode === 0) return z.parse(payload, data ?? {})
    toast(errDlt)
    // A new login brings a new token, so the next search works.
    if (TOKEN_REFUSED.has(errCode)) void find(Messaging).login()
  } catch (error) {
    console.warn(`${path}:`, error)
    toast(`接口：${path}  信息：${failureText((error as Error).name === 'TimeoutError' ? 6 : 0)}`)
  }
  return null
}
