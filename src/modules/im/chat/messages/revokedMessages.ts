import { Box } from '@/platform/box_store/Box'
import type { Written } from './writtenIn'

/** The texts that the user has taken back, by the message's `clientMsgID`, so that they can write them again. */
export const revokedMessages = new Box<Written>('revoked_messages')
