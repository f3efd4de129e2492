import { when } from 'mobx'
import { StackEntry } from '@/platform/navigation'
import { find } from '@/platform/registry'
import type { GroupProfile } from './GroupProfile'

/** For the pages of those who manage a group: whoever loses the right to it leaves the page, where nothing would work any more. */
export function closeWithout(right: 'isOwner' | 'isOwnerOrAdmin', group: GroupProfile) {
  const page = find(StackEntry)
  when(
    () => group.isJoinedGroup !== null && !group[right],
    () => page.close(),
    { signal: page.signal },
  )
}
