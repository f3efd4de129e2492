import { imEngine } from '@/platform/im_engine'
import type { GroupApplicationInfo } from '@/platform/im_engine/records'

const CHANGES = [
  'groupApplicationAdded',
  'groupApplicationAccepted',
  'groupApplicationRejected',
  'groupApplicationDeleted',
] as const

/**
 * Runs `onChange` with every request to join a group that arrives or is settled. It runs without a request when the
 * user's groups or roles have changed: they may have other requests to answer now.
 */
export function followGroupRequests(onChange: (request?: GroupApplicationInfo) => void, signal: AbortSignal) {
  for (const change of CHANGES) imEngine.on(change, onChange, signal)
  imEngine.on('joinedGroupDeleted', () => onChange(), signal)
  imEngine.on('groupMemberInfoChanged', ({ userID }) => userID === imEngine.userID && onChange(), signal)
}
