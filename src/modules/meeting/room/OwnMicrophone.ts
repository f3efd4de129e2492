import { observable } from 'mobx'
import type { FormerStay } from '@/live/media/keptStay'
import { lifecycle } from '@/platform/lifecycle/lifecycle'

/** Who has closed it: the user, the host for them alone, or the muting of all. */
type Hand = 'user' | 'host' | 'all'

/**
 * Who has closed the user's microphone, and whether they know that it is open. It says how the microphone has to be; the
 * phone may keep it silent for a while, for a call of its own or because the user dictates something.
 */
export class OwnMicrophone {
  /**
   * `new` until the user is in the room for the first time; `allowed` once the host has opened it, until the user has been
   * told.
   */
  @observable accessor state: 'new' | 'open' | 'allowed' | Hand

  constructor(former?: Pick<FormerStay, 'hasAudio' | 'isHushed'> | null) {
    if (former === undefined) this.state = 'new'
    else if (former?.isHushed) this.state = 'all'
    else this.state = former?.hasAudio ? 'open' : 'user'
  }

  /** What the host has opened waits for its user: somebody who can't see that it is open might say anything. */
  get isOpen(): boolean {
    return this.state === 'open' || (this.state === 'allowed' && lifecycle.isInFront)
  }

  /**
   * The phone has entered the room, for the first time or again. A host begins with an open microphone. If the muting of
   * all has ended while the phone was away, the user opens it.
   */
  enter(isHost: boolean, isAllMuted: boolean) {
    if (this.state === 'new') {
      this.state = isHost ? 'open' : 'user'
      if (isAllMuted) this.close('all')
    } else if (this.state === 'all' && !isAllMuted) this.state = 'user'
  }

  /** The user opens it, or has read that the host has. */
  open() {
    this.state = 'open'
  }

  /** What was closed before everybody was muted stays closed afterwards. */
  close(by: Hand) {
    if (by !== 'all' || this.state === 'open' || this.state === 'allowed') this.state = by
  }

  /** The host opens it, or ends the muting of all. */
  allow(by: 'host' | 'all') {
    if (this.state !== 'open' && (by === 'host' || this.state === 'all')) this.state = 'allowed'
  }
}
