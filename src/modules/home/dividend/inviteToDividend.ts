import * as z from 'zod/mini'
import { listOf, text } from '@/api/records/atoms'
import { applets } from '@/core/applets/applets'
import { DividendPool } from '@/core/parameters/DividendPool'
import { loadParameter } from '@/core/parameters/loadParameter'
import { nav } from '@/platform/navigation'
import { readTime } from '@/platform/time/readTime'
import { serverTime } from '@/platform/time/serverTime'
import { InvitationDividendReceiveDialog } from './InvitationDividendReceiveDialog'

const Windows = listOf(z.object({ startTime: text, endTime: text }))

/**
 * Invites the user to the dividend pool at the times that the operator has set. Each invitation waits for `free`, until
 * nothing else covers the screen.
 */
export async function inviteToDividend(free: () => Promise<void>) {
  const now = serverTime.now
  const windows = await loadWindows()
  const open = windows.filter(
    ({ startTime, endTime }) => readTime(startTime) < now && now < readTime(endTime),
  )
  if (!open.length) return
  await free()
  // The operator may set several times that overlap. Each of them gives an invitation of its own.
  for (const _ of open) void invite()
}

async function loadWindows() {
  try {
    return await loadParameter('ACTIVITY_INVITATION_DIVIDEND_RECEIVE_CONFIG', Windows, { quiet: true })
  } catch (error) {
    console.warn('Looking for invitations:', error)
    return []
  }
}

async function invite() {
  if (!(await InvitationDividendReceiveDialog.show())) return
  const pool = await nav.ifStillHere(loadParameter('APP_DIV_POOL_BANNER', DividendPool))
  if (pool) await applets.reopen(pool.appId)
}
