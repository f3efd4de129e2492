import { ErrorCode } from './codes'

const texts: Record<ErrorCode, string> = {
  [ErrorCode.badArguments]: 'bad arguments',
  [ErrorCode.notAllowed]: 'not allowed',
  [ErrorCode.notFound]: 'no such conversation or message',
  [ErrorCode.noSuchUser]: 'no such user',
  [ErrorCode.noSuchGroup]: 'no such group',
  [ErrorCode.notAMember]: 'not a member of the group',
  [ErrorCode.groupDismissed]: 'the group was dismissed',
  [ErrorCode.alreadyHandled]: 'the application was already handled',
  [ErrorCode.oneself]: 'not with oneself',
  [ErrorCode.blacklisted]: 'blacklisted by the receiver',
  [ErrorCode.notFriends]: 'not friends',
  [ErrorCode.alreadyFriends]: 'already friends',
  [ErrorCode.muted]: 'muted in the group',
  [ErrorCode.groupMuted]: 'the group is muted',
  [ErrorCode.alreadyRevoked]: 'the message was already revoked',
  [ErrorCode.tokenExpired]: 'the token has expired',
  [ErrorCode.tokenInvalid]: 'the token is invalid',
  [ErrorCode.tokenUnknown]: 'the token is unknown',
  [ErrorCode.refusesRequests]: 'the user refuses friend requests',
  [ErrorCode.tokenKicked]: 'the device was signed out',
  [ErrorCode.noLink]: 'no link to the server',
  [ErrorCode.notLoggedIn]: 'not logged in',
  [ErrorCode.store]: 'the message store cannot be read or written',
  [ErrorCode.tooLarge]: 'the file is too large',
  [ErrorCode.full]: 'the phone has no room for the message store',
}

/** Every failure of the messaging engine, on both ends of the link. */
export class ImError extends Error {
  override readonly name = 'ImError'

  constructor(
    readonly code: string,
    message: string = texts[code as ErrorCode] ?? 'unknown failure',
    /** The users who are the reason, if the failure is about other users. */
    readonly userIDs: readonly string[] = [],
  ) {
    super(message)
  }
}
