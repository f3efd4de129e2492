import { observableShallow } from 'mobx'
import type { SpokenMessage } from './SpokenMessage'

/** Carries what is said on the page 言叙叙. The operator has no broker for it yet: nothing comes and nothing goes out. */
export class MqttClientService {
  /** Oldest first. */
  @observableShallow accessor messages: SpokenMessage[] = []

  async publish(_text: string): Promise<void> {
    throw new Error('There is no broker to publish to')
  }
}
