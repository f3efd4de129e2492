type MuteType = 'single' | 'all'

/**
 * Whose microphones were closed by those who lead. A phone may be out of reach just then, so each muting holds until
 * the phone itself says that its microphone is closed.
 */
export class Muting {
  private isForAll = false
  /** People who may speak although everybody is muted. */
  private readonly excepted = new Set<string>()
  /** Open microphones that were told to close. */
  private readonly told: Record<MuteType, Set<string>> = { single: new Set(), all: new Set() }

  /** `speakers` are those whose microphones are open. */
  muteAll(muted: boolean, speakers: string[]) {
    this.isForAll = muted
    this.excepted.clear()
    this.told.all.clear()
    if (muted) for (const userId of speakers) this.told.all.add(userId)
  }

  mute(userId: string, muted: boolean, isSpeaking: boolean) {
    if (muted) this.excepted.delete(userId)
    else this.excepted.add(userId)
    this.forget(userId)
    if (muted && isSpeaking) this.told.single.add(userId)
  }

  /** The phone says that its microphone is closed. */
  forget(userId: string) {
    this.told.single.delete(userId)
    this.told.all.delete(userId)
  }

  /** What a phone has to be told as it enters. Those who lead may speak while everybody is muted. */
  heldAgainst(userId: string, isLeader: boolean): MuteType[] {
    const { single, all } = this.told
    const isMutedWithAll = all.has(userId) || (this.isForAll && !isLeader && !this.excepted.has(userId))
    return [
      ...(single.has(userId) ? (['single'] as const) : []),
      ...(isMutedWithAll ? (['all'] as const) : []),
    ]
  }
}
