import { fill } from '@/design/strings/fill'
import { StrRes } from '@/design/strings/StrRes'
import type { Texts } from '@/design/strings/zh'
import { hoursText } from '../texts/hoursText'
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
  return Object.hasOwn(RESULTS, state) ? fill(StrRes[RESULTS[state]!], hoursText(seconds)) : null
}

/** The same for the chat's record of it. */
export function callRecordText({ data }: CustomPayload): string | null {
  const { state, duration } = (data ?? {}) as { state?: string; duration?: number }
  return state ? callResultText(state, duration) : null
}
