import { Apis } from '@/api/Apis'
import { id } from '@/api/records/atoms'
import { dayKey } from '@/modules/im/messages/time/dayKey'
import { preferences } from '@/platform/preferences/preferences'

const VERIFIED_DATE = 'global_group_password_verified_date'

/** Checks whether a text is the operator's password of the day, and reports it. Once a day on this device. */
export async function verifyGroupPasswordCode(text: string) {
  const today = dayKey()
  if (preferences.get(VERIFIED_DATE) === today) return
  try {
    const code = codeOf(await Apis.imGroupGetPasswordCode({ quiet: true }))
    if (!code || code !== text) return
    await Apis.imGroupCodeCache({ quiet: true })
    preferences.set(VERIFIED_DATE, today)
  } catch (error) {
    console.warn('group password code verify failed: ', error)
  }
}

function codeOf(data: unknown): string {
  const { passwordCode, code, data: inner } = Object(data)
  return id.parse(passwordCode ?? code ?? inner ?? data).trim()
}
