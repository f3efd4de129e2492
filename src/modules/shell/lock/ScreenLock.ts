import { observable } from 'mobx'
import { biometrics } from '@/platform/biometrics'
import { hashOf, type LockCode } from './LockCode'

const MAX_ERRORS = 3

/** The code as it is being entered, digit by digit. */
export class ScreenLock {
  @observable accessor entered = ''
  @observable accessor errors = 0

  /** `end` hears whether the application is unlocked, or has been refused for good. */
  constructor(
    private readonly code: LockCode,
    readonly hasBiometrics: boolean,
    private readonly end: (isUnlocked: boolean) => void,
  ) {}

  get length() {
    return this.code.length
  }

  press(digit: string) {
    this.entered += digit
    if (this.entered.length < this.length) return
    const isRight = hashOf(this.entered, this.code.salt) === this.code.hash
    this.entered = ''
    if (isRight) this.end(true)
    else if (++this.errors === MAX_ERRORS) this.end(false)
  }

  erase() {
    this.entered = this.entered.slice(0, -1)
  }

  async checkBiometrics() {
    if (await biometrics.authenticate()) this.end(true)
  }
}
