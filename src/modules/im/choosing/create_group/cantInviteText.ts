import { showName } from '@/core/messaging/showName'

type Named = Parameters<typeof showName>[0]

/** Such people are no longer friends, have blocked the user, or were blocked by the group. */
export const cantInviteText = (people: readonly Named[]) => `无法邀请${people.map(showName).join('、')}`
