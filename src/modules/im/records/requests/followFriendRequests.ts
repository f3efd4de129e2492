import { imEngine } from '@/platform/im_engine'

const CHANGES = [
  'friendApplicationAdded',
  'friendApplicationAccepted',
  'friendApplicationRejected',
  'friendApplicationDeleted',
] as const

/** Tells when a friend request comes or is settled. */
export function followFriendRequests(onChange: () => void, signal: AbortSignal) {
  for (const change of CHANGES) imEngine.on(change, onChange, signal)
}
