import { when } from 'mobx'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import type { GroupProfile } from './GroupProfile'

type Right = 'isOwner' | 'isOwnerOrAdmin' | 'isJoinedGroup'

/** Closes the current page when the user loses the right to use it. */
export function closeWithout(right: Right, group: GroupProfile) {
  const page = find(OpenPage)
  when(
    () => group.isJoinedGroup !== null && !group[right],
    () => page.close(),
    { signal: page.signal },
  )
}
