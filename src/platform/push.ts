import { uuid } from './device/uuid'
import { preferences } from './preferences/preferences'

/** Messages that the operator sends to this device. */
export const push = {
  /** Names this installation to the push service; the same from start to start. */
  async clientId(): Promise<string> {
    const known = preferences.get<string>('push_client_id')
    if (known) return known
    const id = uuid()
    preferences.set('push_client_id', id)
    return id
  },
}
