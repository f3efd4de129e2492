import { imEngine } from '@/platform/im_engine'
import type { GroupApplicationInfo } from '@/platform/im_engine/records'

const CHANGES = [
  'groupApplicationAdded',
  'groupApplicationAccepted',
  'groupApplicationRejected',
  'groupApplicationDeleted',
] as const

/**
 * Tells of every request to join a group that comes or is settled, and without one when the groups have changed whose
 * requests are the user's to answer.
 */
export function followGroupRequests(onChange: (request?: GroupApplicationInfo) => void, signal: AbortSignal) {
  for (const change of CHANGES) imEngine.on(change, onChange, signal)
  imEngine.on('joinedGroupDeleted', () => onChange(), signal)
  imEngine.on('groupMemberInfoChanged', ({ userID }) => userID === imEngine.userID && onChange(), signal)
}
