import { Apis } from '@/api/Apis'

/** Tells the operator's server who has joined a group. Nobody waits: they are members even if the report is lost. */
export function reportJoined(joined: { groupID: string } & ({ userID: string } | { userIDs: string[] })) {
  Apis.imWebhookCallback(
    { ...joined, callbackCommand: 'callbackAfterJoinGroupCommand' },
    { quiet: true },
  ).catch((error) => console.warn('Reporting who has joined a group:', error))
}
