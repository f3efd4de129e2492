import { imEngine } from '@/platform/im_engine'

const CHANGES = [
  'friendApplicationAdded',
  'friendApplicationAccepted',
  'friendApplicationRejected',
  'friendApplicationDeleted',
] as const

/** Runs `onChange` when a friend request arrives or is settled. */
export function followFriendRequests(onChange: () => void, signal: AbortSignal) {
  for (const change of CHANGES) imEngine.on(change, onChange, signal)
}
