/**
 * Whose screen everybody sees: one person's at a time. A share that was ended here stays ended until the phone itself
 * says that it is over. The phone may be out of reach just then, and would go on with it when it comes back.
 */
export class Sharing {
  sharerId?: string
  /** Whose share broke off with the connection. It goes on later, unless somebody else shares by then. */
  private brokenOffId?: string
  private readonly ended = new Set<string>()

  /** Takes what a phone says. Answers whether it may share. */
  allows(userId: string, wantsToShare: boolean): boolean {
    if (!wantsToShare) this.ended.delete(userId)
    return wantsToShare && !this.ended.has(userId)
  }

  /** Gives the person whose share ends with this one. */
  begin(userId: string): string | undefined {
    const former = this.sharerId
    for (const other of [former, this.brokenOffId]) if (other && other !== userId) this.ended.add(other)
    this.brokenOffId = undefined
    this.sharerId = userId
    return former
  }

  /** The share is over, as the person wanted it. */
  stop() {
    this.sharerId = undefined
  }

  breakOff(userId: string) {
    if (this.sharerId === userId) this.brokenOffId = userId
  }

  /** Somebody else has ended the share. */
  end() {
    if (this.sharerId) this.ended.add(this.sharerId)
    this.sharerId = undefined
  }
}
