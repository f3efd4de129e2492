import { observableShallow } from 'mobx'
import type { SpokenMessage } from './SpokenMessage'

/**
 * Would carry the messages of the page 言叙叙. The operator has no broker for them yet, so nothing arrives and nothing is
 * sent.
 */
export class MqttClientService {
  /** The messages, the oldest first. */
  @observableShallow accessor messages: SpokenMessage[] = []

  async publish(_text: string): Promise<void> {
    throw new Error('There is no broker to publish to')
  }
}
