import { Apis } from '@/api/Apis'

/** Tells the operator who has joined a group. They are in the group even if he doesn't hear of it, so nobody waits. */
export function reportJoined(joined: { groupID: string } & ({ userID: string } | { userIDs: string[] })) {
  Apis.imWebhookCallback(
    { ...joined, callbackCommand: 'callbackAfterJoinGroupCommand' },
    { quiet: true },
  ).catch((error) => console.warn('Reporting who has joined a group:', error))
}
