import { showName } from '@/core/messaging/showName'

type Named = Parameters<typeof showName>[0]

/** They are no friends any more, want nothing of the user, or the group has blocked them. */
export const cantInviteText = (people: readonly Named[]) => `无法邀请${people.map(showName).join('、')}`
