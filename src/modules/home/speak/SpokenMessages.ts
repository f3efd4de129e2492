import { observableShallow } from 'mobx'
import { account } from '@/platform/registry'

export interface SpokenMessage {
  userId: string
  avatarUrl: string
  timestamp: number
  msg: string
  messageId?: string
}

/**
 * What everybody says on the page 言叙叙. No operator has a server that passes these messages on yet, so none arrive and
 * none can be sent. One that has connects it here.
 */
export class SpokenMessages {
  /** The oldest first. */
  @observableShallow accessor all: SpokenMessage[] = []

  async publish(_text: string): Promise<void> {
    throw new Error('Nothing passes messages on')
  }
}

// Messages may come while the page is closed.
account.lazyPut(SpokenMessages)
