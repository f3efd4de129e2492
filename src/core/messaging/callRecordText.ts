import { fill } from '@/design/strings/fill'
import { imTexts } from '@/design/strings/imTexts'
import type { Texts } from '@/design/strings/zh'
import { lengthText } from '@/platform/time/lengthText'
import type { CustomPayload } from './parseCustomMessage'

const RESULTS: Record<string, keyof Texts> = {
  hangup: 'callDuration',
  beHangup: 'callDuration',
  cancel: 'cancelled',
  beCanceled: 'cancelledByCaller',
  reject: 'rejected',
  beRejected: 'rejectedByCaller',
  timeout: 'callTimeout',
  networkError: 'networkAnomaly',
}

/** How a call ended, in words; null for a state that no call ends in. */
export function callResultText(state: string, seconds = 0): string | null {
  if (!Object.hasOwn(RESULTS, state)) return null
  // A whole hour is still "60:00".
  const length = lengthText(seconds, seconds > 3600 ? 'hh:mm:ss' : 'mm:ss')
  return fill(imTexts[RESULTS[state]!], length)
}

/** The same for the chat's record of it. */
export function callRecordText({ data }: CustomPayload): string | null {
  const { state, duration } = (data ?? {}) as { state?: string; duration?: number }
  return state ? callResultText(state, duration) : null
}
