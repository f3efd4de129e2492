import { when } from 'mobx'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import type { GroupProfile } from './GroupProfile'

type Right = 'isOwner' | 'isOwnerOrAdmin' | 'isJoinedGroup'

/** For pages that not everybody may use: whoever loses the right to one leaves it, where nothing would work any more. */
export function closeWithout(right: Right, group: GroupProfile) {
  const page = find(OpenPage)
  when(
    () => group.isJoinedGroup !== null && !group[right],
    () => page.close(),
    { signal: page.signal },
  )
}
